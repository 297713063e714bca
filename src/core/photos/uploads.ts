import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'

import { api, ApiError, at, needReply } from '@/core/api/client'
import { API_URL } from '@/core/api/config'
import { isAbsolute } from '@/core/api/media'
import { isRefusal } from '@/core/api/refusal'

import { photoFile } from './photoFile'
import type { PickedImage } from './photos'
import { UnreadablePhoto } from './unusable'

const LONGEST_SIDE_PX = 1600
const JPEG_QUALITY = 0.8
/** A line on which nothing moves for so long is dead. */
const PATIENCE_MS = 60_000

/** Where the server wants a file, and what has to go with it. */
type UploadTarget = {
  upload_url: string
  fields: Record<string, string | number | boolean>
  public_id: string
}

/** Shrinks the picture and saves it as a JPEG, always: an untouched one may be huge, or no JPEG. */
async function prepare({ uri, width = 0, height = 0 }: PickedImage): Promise<string> {
  const editor = ImageManipulator.manipulate(uri)
  if (Math.max(width, height) > LONGEST_SIDE_PX) {
    editor.resize(width >= height ? { width: LONGEST_SIDE_PX } : { height: LONGEST_SIDE_PX })
  }
  const rendered = await editor.renderAsync()
  const saved = await rendered.saveAsync({ format: SaveFormat.JPEG, compress: JPEG_QUALITY })
  // Some 50 MB each, which a cheap phone can't keep until they are collected.
  editor.release()
  rendered.release()
  return saved.uri
}

/** A picture to send. `onProgress` is told the share that has gone out, from 0 to 1. */
export type OutgoingImage = PickedImage & { onProgress?: (share: number) => void }

/**
 * Gives the status of the reply. `fetch` would neither tell how far it is, nor whether a slow line
 * still moves or has died.
 */
const postForm = (address: string, form: FormData, onProgress?: (share: number) => void) =>
  new Promise<number>((resolve, reject) => {
    const request = new XMLHttpRequest()
    let silence: ReturnType<typeof setTimeout>
    const hear = () => {
      clearTimeout(silence)
      silence = setTimeout(() => request.abort(), PATIENCE_MS)
    }
    request.upload.onprogress = ({ loaded, total }) => {
      hear()
      onProgress?.(loaded / total)
    }
    request.onloadend = () => {
      clearTimeout(silence)
      // Without a reply the status is 0.
      if (request.status) resolve(request.status)
      else reject(new ApiError(0, 'NETWORK'))
    }
    // No header of the app's own: the address may belong to somebody else.
    request.open('POST', address)
    hear()
    request.send(form)
  })

/** Sends a picture to where `targetPath` says, and gives the id that names it from then on. */
async function upload(targetPath: string, image: OutgoingImage): Promise<string> {
  const small = await prepare(image).catch(() => {
    throw new UnreadablePhoto()
  })
  const file = await photoFile(small)
  const { upload_url, fields, public_id } = await needReply(api<UploadTarget>('POST', targetPath))

  const form = new FormData()
  // In the target's order, and the file last: some stores read no field that follows it.
  for (const [name, value] of Object.entries(fields)) form.append(name, String(value))
  form.append('file', file)

  const address = isAbsolute(upload_url) ? upload_url : `${API_URL}/${upload_url}`
  const status = await postForm(address, form, image.onProgress)
  if (status < 200 || status > 299) throw new ApiError(status, 'PHOTO_UPLOAD_FAILED')
  return public_id
}

/** Uploaded, but nobody has heard whether they are in their place, by place and picture. */
const unanswered = new Map<string, string>()

/** Uploads a picture and gives it its place: at `at`, with what else the server has to know. */
async function place<Reply>(path: string, image: OutgoingImage, more?: { kind: string }) {
  const key = [path, more?.kind, image.uri].join(' ')
  // Sent once more as the same picture, it can't be there twice.
  const public_id = unanswered.get(key) ?? (await upload(`${path}/upload-target`, image))
  unanswered.set(key, public_id)
  try {
    const reply = await api<Reply>('POST', path, { ...more, public_id })
    unanswered.delete(key)
    return reply
  } catch (error) {
    if (isRefusal(error)) unanswered.delete(key)
    throw error
  }
}

/** Gives the server's reply: the listing's photos as they are now. */
export const uploadListingPhoto = <Reply>(listingId: string, image: OutgoingImage) =>
  place<Reply>(at`/listings/${listingId}/images`, image)

/** Gives the server's reply: the listing's papers as they are now. */
export const uploadListingDocument = <Reply>(
  listingId: string,
  kind: string,
  image: OutgoingImage,
) => place<Reply>(at`/listings/${listingId}/documents`, image, { kind })

export const uploadStayDocument = uploadListingDocument

/** Gives the server's reply: the activity's photos as they are now. */
export const uploadAdventurePhoto = <Reply>(adventureId: string, image: OutgoingImage) =>
  place<Reply>(at`/adventures/${adventureId}/photos`, image)

export async function uploadAvatar(image: OutgoingImage): Promise<void> {
  const public_id = await upload('/users/me/avatar/upload-target', image)
  await api('PUT', '/users/me/avatar', { public_id })
}

export async function uploadLicencePhoto(image: OutgoingImage): Promise<void> {
  const public_id = await upload('/kyc/licence/upload-target', image)
  await api('POST', '/kyc/licence', { public_id })
}

/* These give the picture's id, which the caller sends with a request of its own. */

export const uploadConditionPhoto = (bookingId: string, image: OutgoingImage) =>
  upload(at`/bookings/${bookingId}/condition/upload-target`, image)

export const uploadEvidencePhoto = (bookingId: string, image: OutgoingImage) =>
  upload(at`/bookings/${bookingId}/photos/upload-target`, image)

export const uploadKycPhoto = (kycId: string, image: OutgoingImage) =>
  upload(at`/kyc/${kycId}/upload-target`, image)

export const uploadWallPhoto = (image: OutgoingImage) => upload('/wall/photos/upload-target', image)
