import { Directory, File, Paths } from 'expo-file-system'
import * as ImagePicker from 'expo-image-picker'
import { Image } from 'react-native'

import { storage } from '@/core/device/storage'
import { whereNow, type Target } from '@/core/nav/openScreens'
import { HOUR_MS } from '@/rules'

import type { PickedImage } from './photos'

/*
 * A phone with little memory closes the app behind its camera. The photo comes back to an app that
 * has just started and knows nothing of it, so before the camera opens it is noted what for.
 */

/** What a photo is for: the form that takes it, and which of its photos it is. */
export type PhotoPlace = { form: string; slot?: string }

const STORAGE_KEY = 'zuvo.camera'

const forget = () => storage.remove(STORAGE_KEY)

type Note = {
  place: PhotoPlace
  openedAt: number
  /** The screen with the form, until people have been led back to it. */
  from?: Target | null
}

const write = (note: Note) => storage.set(STORAGE_KEY, JSON.stringify(note))
async function read(): Promise<Note | null> {
  const text = await storage.get(STORAGE_KEY)
  return text ? (JSON.parse(text) as Note) : null
}

/** Runs what opens the camera. */
export async function withCamera<Taken>(place: PhotoPlace, take: () => Promise<Taken>) {
  await write({ place, openedAt: Date.now(), from: whereNow() }).catch(() => {})
  return take().finally(() => forget().catch(() => {}))
}

/** Where people were when the phone closed the app just now; null when it didn't. Tells it once. */
export async function cameraOpenedFrom(): Promise<Target | null> {
  const note = await read()
  if (!note?.from) return null
  await write({ ...note, from: null })
  return Date.now() - note.openedAt < HOUR_MS ? note.from : null
}

/** The photo that was being taken when the app was closed; null when there is none. Gives it once. */
export async function lostPhoto(): Promise<{ place: PhotoPlace; image: PickedImage } | null> {
  const note = await read()
  if (!note) return null
  await forget()
  const { place, openedAt } = note
  const image = (await pendingPhoto()) ?? (await photoLeftBehind(openedAt))
  return image && { place, image }
}

async function pendingPhoto(): Promise<PickedImage | null> {
  const pending = await ImagePicker.getPendingResultAsync()
  return (pending && 'assets' in pending && pending.assets?.[0]) || null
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
