import { errorMessage } from '@/core/api/errorMessage'
import { whenForgotten } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { shared, useShared } from '@/core/shared'
import { DAY_MS } from '@/rules'

import { lostPhotos, type PhotoPlace } from './lostPhotos'
import type { PickedImage } from './photos'
import { isUnusable } from './unusable'
import type { OutgoingImage } from './uploads'

/*
 * The photos of forms that aren't sent yet. They outlive their screens: on a slow line sending goes
 * on while somebody looks elsewhere, and Android may close the whole app behind its camera.
 */

/** One photo. Whatever is taken in its place later is another one, with a key of its own. */
export type Shot = PhotoPlace & {
  key: string
  image: PickedImage
  takenAt: number
  state: 'waiting' | 'sending' | 'sent' | 'failed'
  /** How much of it has gone out, from 0 to 1. */
  progress?: number
  /** By which the form names it when it is sent. */
  publicId?: string
  /** Why it failed, in words. */
  reason?: string
  /** It would fail again, however often it is sent. */
  isUnusable?: boolean
}

/** Gives the photo's public id, or nothing when the server has put it in its place already. */
export type SendPhoto = (image: OutgoingImage, slot?: string) => Promise<string | void>

const STORAGE_KEY = 'zuvo.photos'
/** The server doesn't keep for ever what belongs to nothing. */
const MAX_AGE_MS = DAY_MS

const shots = shared<readonly Shot[]>([])

let lastKey = 0

/** A photo for a slot takes the place of the one that is there. */
const withPhotos = (all: readonly Shot[], { form, slot }: PhotoPlace, images: PickedImage[]) => [
  ...all.filter((shot) => !slot || shot.form !== form || shot.slot !== slot),
  ...images.map(({ uri, width, height }): Shot => {
    const takenAt = Date.now()
    const key = `${takenAt}-${lastKey++}`
    return { key, form, slot, takenAt, state: 'waiting', image: { uri, width, height } }
  }),
]

async function readStored(): Promise<Shot[]> {
  try {
    const stored = JSON.parse((await storage.get(STORAGE_KEY)) ?? '[]') as Shot[]
    const kept = stored
      .filter(({ takenAt }) => Date.now() - takenAt < MAX_AGE_MS)
      .map((shot): Shot => (shot.state === 'sending' ? { ...shot, state: 'waiting' } : shot))
    const lost = await lostPhotos().catch(() => null)
    return lost ? withPhotos(kept, lost.place, lost.images) : kept
  } catch {
    return []
  }
}

/** Every change waits for this, or one of the two would wipe the other. */
const stored = readStored().then(shots.set)

whenForgotten(() => void stored.then(() => shots.set([])))

async function change(next: (current: readonly Shot[]) => readonly Shot[]) {
  await stored
  shots.set(next(shots.get()))
  // A browser's pictures go with the page, a phone's are files.
  const files = shots.get().filter(({ image }) => image.uri.startsWith('file:'))
  storage.set(STORAGE_KEY, JSON.stringify(files)).catch(() => {})
}

/** Changes nothing when the photo is gone meanwhile. */
const withChanges = (all: readonly Shot[], key: string, changes: Partial<Shot>) =>
  all.map((shot) => (shot.key === key ? { ...shot, ...changes } : shot))

const update = (key: string, changes: Partial<Shot>) =>
  change((all) => withChanges(all, key, changes))

export const removeShot = (key: string) => change((all) => all.filter((shot) => shot.key !== key))

/** Takes these out of their form, unless they have moved on to another. */
export const removeShots = (form: string, gone: readonly Shot[]) =>
  change((all) =>
    all.filter((shot) => shot.form !== form || !gone.some(({ key }) => key === shot.key)),
  )

/** Makes photos those of another form, as far as they are sent and `isWanted` there. */
export const moveShots = (from: string, form: string, isWanted: (publicId: string) => boolean) =>
  change((all) =>
    all.map((shot) =>
      shot.form === from && shot.publicId && isWanted(shot.publicId) ? { ...shot, form } : shot,
    ),
  )

export const addShots = (place: PhotoPlace, images: PickedImage[]) =>
  change((all) => withPhotos(all, place, images))

export const retryShots = (form: string) =>
  change((all) =>
    all.map((shot) =>
      shot.form === form && shot.state === 'failed' && !shot.isUnusable
        ? { ...shot, state: 'waiting', reason: undefined }
        : shot,
    ),
  )

const beingSent = new Set<string>()

/** Sends what waits, one photo after another: a slow line gets at least some of them there. */
export async function sendShots(form: string, send: SendPhoto) {
  await stored
  if (beingSent.has(form)) return
  beingSent.add(form)
  const next = () => shots.get().find((shot) => shot.form === form && shot.state === 'waiting')
  for (let shot = next(); shot; shot = next()) {
    const { key, image, slot } = shot
    await update(key, { state: 'sending', progress: 0 })
    // Too often to be written down each time.
    const onProgress = (progress: number) => shots.set(withChanges(shots.get(), key, { progress }))
    try {
      const publicId = await send({ ...image, onProgress }, slot)
      await (publicId ? update(key, { state: 'sent', publicId }) : removeShot(key))
    } catch (error) {
      const why = { reason: errorMessage(error), isUnusable: isUnusable(error) }
      await update(key, { state: 'failed', ...why })
    }
  }
  beingSent.delete(form)
}

/** The photos of a form, in the order they were taken. */
export const useShots = (form: string): Shot[] =>
  useShared(shots).filter((shot) => shot.form === form)
