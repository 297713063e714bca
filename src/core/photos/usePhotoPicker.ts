import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { errorMessage } from '@/core/api/errorMessage'
import { ErrorForPeople } from '@/core/errorForPeople'
import { showProblem } from '@/core/ui/toast'

import type { PhotoPlace, PhotoSource } from './lostPhotos'
import { askForCamera, askForGallery, choosePhotos, takePhoto } from './photos'
import {
  addShots,
  removeShot,
  removeShots,
  retryShots,
  sendShots,
  useShots,
  type SendPhoto,
  type Shot,
} from './shots'

type PickerOptions = {
  /** Names the form, and what it is about: "evidence:" and the booking's id. */
  form: string
  /** Left out where the photos go together with the form. */
  send?: SendPhoto
  /** How many photos fit, those that failed included. Slots hold one each, whatever it is. */
  limit?: number
  /** What people are told who don’t let the app use the camera. */
  noCamera?: string
}

async function chooseUpTo(room: number, place: PhotoPlace) {
  const chosen = await choosePhotos({ limit: room, place })
  const left = chosen.length - room
  if (left > 0) {
    showProblem(
      `No more photos fit here: the last ${left === 1 ? 'one was' : `${left} were`} left out.`,
    )
  }
  return chosen.slice(0, room)
}

/** Which photo of the form, where it asks for certain ones, and the camera that it takes. */
type Wanted = { slot?: string; facing?: 'back' | 'front' }

/**
 * Takes photos for a form and sends each one at once. They stay until the form is sent, or somebody
 * removes them: a screen calls `reset` then.
 *
 *     const picker = usePhotoPicker({
 *       form: `evidence:${bookingId}`,
 *       send: (image) => uploadEvidencePhoto(bookingId, image),
 *       noCamera: 'Camera access is needed to take evidence photos.',
 *     })
 *     <PickedPhotos picker={picker} />
 */
export function usePhotoPicker({
  form,
  send,
  limit = 1,
  noCamera = 'Allow camera access in Settings to add photos.',
}: PickerOptions) {
  const items = useShots(form)
  const [problem, setProblem] = useState<string>()
  const picking = useRef(false)
  const room = Math.max(0, limit - items.length)

  const sendAll = async () => (send ? sendShots(form, send) : undefined)
  const goOn = useEffectEvent(sendAll)
  // What the app was closed over goes on once its form is open again.
  useEffect(() => void goOn(), [form])

  const pick = async (source: PhotoSource, { slot, facing }: Wanted) => {
    if (source === 'camera') {
      if (await askForCamera()) {
        const photo = await takePhoto({ facing, place: { form, slot } })
        return photo ? [photo] : []
      }
      throw new ErrorForPeople(noCamera)
    }
    if (await askForGallery()) return chooseUpTo(slot ? 1 : room, { form, slot })
    throw new ErrorForPeople('Allow photo access in Settings to add photos.')
  }

  /** With a `slot`, the photo takes the place of the one that is there. */
  const add = async (source: PhotoSource, wanted: Wanted = {}) => {
    if (picking.current || (room === 0 && !wanted.slot)) return
    picking.current = true
    setProblem(undefined)
    try {
      const images = await pick(source, wanted)
      if (images.length === 0) return
      await addShots({ form, slot: wanted.slot }, images)
      void sendAll()
    } catch (error) {
      // A long form may say far from this slot, out of sight, what is wrong with its photos.
      const tellProblem = wanted.slot ? showProblem : setProblem
      tellProblem(errorMessage(error))
    } finally {
      picking.current = false
    }
  }

  const failed = items.filter(({ state }) => state === 'failed')
  // First those that can still be sent.
  const toRetry = failed.filter((shot) => !shot.isUnusable)
  const [worst] = toRetry.length > 0 ? toRetry : failed

  return {
    items,
    /** Of all that are there, in their order. */
    ids: items.map(({ publicId }) => publicId).filter((id) => id !== undefined),
    uploading: items.some(({ state }) => state === 'waiting' || state === 'sending'),
    error: problem ?? worst?.reason,
    full: room === 0,
    add,
    canRetry: toRetry.length > 0,
    /** Sends once more what failed. */
    retry: async () => {
      await retryShots(form)
      await sendAll()
    },
    remove: removeShot,
    /** Those that can't be sent, however often somebody tries. */
    unusable: failed.filter((shot) => shot.isUnusable),
    /**
     * Takes its photos out, once the form is sent or given up: all, or those that were sent with
     * these `ids`. What was added since the press for that stays.
     */
    reset: (ids?: readonly string[]) => {
      setProblem(undefined)
      const isGone = ({ publicId }: Shot) => !ids || (publicId && ids.includes(publicId))
      return removeShots(form, items.filter(isGone))
    },
  }
}

export type PhotoPicker = ReturnType<typeof usePhotoPicker>
