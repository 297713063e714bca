import { Directory, File, Paths } from 'expo-file-system'
import * as ImagePicker from 'expo-image-picker'
import { Image } from 'react-native'

import { storage } from '@/core/device/storage'
import { whereNow, type Target } from '@/core/nav/openScreens'
import { HOUR_MS } from '@/rules'

import type { PickedImage } from './photos'

/*
 * A phone with little memory closes the app behind its camera or gallery. The photos come back to an
 * app that has just started and knows nothing of them, so before one of the two opens it is noted
 * what for.
 */

/** What a photo is for: the form that takes it, and which of its photos it is. */
export type PhotoPlace = { form: string; slot?: string }

export type PhotoSource = 'camera' | 'library'

const STORAGE_KEY = 'zuvo.camera'

const forget = () => storage.remove(STORAGE_KEY)

type Note = {
  place: PhotoPlace
  source: PhotoSource
  openedAt: number
  /** The screen with the form, until people have been led back to it. */
  from?: Target | null
}

const write = (note: Note) => storage.set(STORAGE_KEY, JSON.stringify(note))
async function read(): Promise<Note | null> {
  const text = await storage.get(STORAGE_KEY)
  return text ? (JSON.parse(text) as Note) : null
}

/** Runs what opens the camera or the gallery. */
export async function awayFor<Taken>(
  place: PhotoPlace,
  source: PhotoSource,
  take: () => Promise<Taken>,
) {
  await write({ place, source, openedAt: Date.now(), from: whereNow() }).catch(() => {})
  return take().finally(() => forget().catch(() => {}))
}

/** Where people were when the phone closed the app just now; null when it didn't. Tells it once. */
export async function leftFrom(): Promise<Target | null> {
  const note = await read()
  if (!note?.from) return null
  await write({ ...note, from: null })
  return Date.now() - note.openedAt < HOUR_MS ? note.from : null
}

type LostPhotos = { place: PhotoPlace; images: PickedImage[] }

/** What was being taken or chosen when the app was closed; null when there is none. Gives it once. */
export async function lostPhotos(): Promise<LostPhotos | null> {
  const note = await read()
  if (!note) return null
  await forget()
  const { place, source, openedAt } = note
  const pending = await pendingPhotos()
  if (pending.length > 0) return { place, images: pending }
  const image = source === 'camera' && (await photoLeftBehind(openedAt))
  return image ? { place, images: [image] } : null
}

async function pendingPhotos(): Promise<PickedImage[]> {
  const pending = await ImagePicker.getPendingResultAsync()
  return (pending && 'assets' in pending && pending.assets) || []
}

/**
 * Mostly the phone hands the photo over before the app can take it. But the camera has saved it in
 * the picker's folder, where only a photo that has been fetched is cleared away.
 */
async function photoLeftBehind(openedAt: number): Promise<PickedImage | null> {
  const folder = new Directory(Paths.cache, 'ImagePicker')
  if (!folder.exists) return null
  const savedAt = (file: File) => file.lastModified ?? 0
  const [taken] = folder
    .list()
    .filter((entry) => entry instanceof File)
    .filter((file) => file.size > 0 && savedAt(file) >= openedAt)
    .sort((one, other) => savedAt(one) - savedAt(other))
  if (!taken) return null
  // Its size is only told so that it can be shrunk.
  const size = await Image.getSize(taken.uri).catch(() => undefined)
  return { uri: taken.uri, ...size }
}
