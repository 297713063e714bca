import { ImageManipulator, SaveFormat } from 'expo-image-manipulator'

import { photoFile } from '@/core/device/photoFile'
import type { PickedImage } from '@/core/device/photos'

import { api, ApiError, inTime, needReply } from './client'
import { API_URL } from './config'
import { isAbsolute } from './media'

const LONGEST_SIDE_PX = 1600
const JPEG_QUALITY = 0.8
/** A picture has some 400 kB: a minute and a half on the slowest networks. */
const PATIENCE_MS = 180_000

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

async function postForm(address: string, form: FormData): Promise<Response> {
  try {
    // No header of the app's own: the address may belong to somebody else.
    return await inTime(fetch(address, { method: 'POST', body: form }), PATIENCE_MS)
  } catch {
    throw new ApiError(0, 'NETWORK')
  }
}

/** Sends a picture to where `targetPath` says, and gives the id that names it from then on. */
async function upload(targetPath: string, image: PickedImage): Promise<string> {
  const file = await photoFile(await prepare(image))
  const { upload_url, fields, public_id } = await needReply(api<UploadTarget>('POST', targetPath))

  const form = new FormData()
  // In the target's order, and the file last: some stores read no field that follows it.
  for (const [name, value] of Object.entries(fields)) form.append(name, String(value))
  form.append('file', file)

  const address = isAbsolute(upload_url) ? upload_url : `${API_URL}/${upload_url}`
  const response = await postForm(address, form)
  if (!response.ok) throw new ApiError(response.status, 'PHOTO_UPLOAD_FAILED')
  return public_id
}

const part = encodeURIComponent

/** Gives the server's reply: the listing's photos as they are now. */
export async function uploadListingPhoto<Reply>(listingId: string, image: PickedImage) {
  const photos = `/listings/${part(listingId)}/images`
  const public_id = await upload(`${photos}/upload-target`, image)
  return api<Reply>('POST', photos, { public_id })
}

/** Gives the server's reply: the listing's papers as they are now. */
export async function uploadListingDocument<Reply>(
  listingId: string,
  kind: string,
  image: PickedImage,
) {
  const documents = `/listings/${part(listingId)}/documents`
  const public_id = await upload(`${documents}/upload-target`, image)
  return api<Reply>('POST', documents, { kind, public_id })
}

export const uploadStayDocument = uploadListingDocument

/** Gives the server's reply: the activity's photos as they are now. */
export async function uploadAdventurePhoto<Reply>(adventureId: string, image: PickedImage) {
  const photos = `/adventures/${part(adventureId)}/photos`
  const public_id = await upload(`${photos}/upload-target`, image)
  return api<Reply>('POST', photos, { public_id })
}

export async function uploadAvatar(image: PickedImage): Promise<void> {
  const public_id = await upload('/users/me/avatar/upload-target', image)
  await api('PUT', '/users/me/avatar', { public_id })
}

export async function uploadLicencePhoto(image: PickedImage): Promise<void> {
  const public_id = await upload('/kyc/licence/upload-target', image)
  await api('POST', '/kyc/licence', { public_id })
}

/* These give the picture's id, which the caller sends with a request of its own. */

export const uploadConditionPhoto = (bookingId: string, image: PickedImage) =>
  upload(`/bookings/${part(bookingId)}/condition/upload-target`, image)

export const uploadEvidencePhoto = (bookingId: string, image: PickedImage) =>
  upload(`/bookings/${part(bookingId)}/photos/upload-target`, image)

export const uploadKycPhoto = (kycId: string, image: PickedImage) =>
  upload(`/kyc/${part(kycId)}/upload-target`, image)

export const uploadWallPhoto = (image: PickedImage) => upload('/wall/photos/upload-target', image)
