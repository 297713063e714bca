import { createHmac } from 'node:crypto'

import { newId } from '../ids'
import { refuse } from '../refusal'
import type { World } from '../world'

const signatureOf = (publicId: string) =>
  createHmac('sha256', 'sandbox uploads').update(publicId).digest('hex')

/**
 * Where the app may put one picture for a resource ("listings/…/images"), and the fields that
 * prove it: the store itself knows nobody.
 */
export function uploadTarget(resource: string) {
  const publicId = `${resource}/${newId()}`
  return {
    // Relative, since a phone reaches this machine by another address than a browser on it.
    upload_url: 'uploads',
    fields: { public_id: publicId, signature: signatureOf(publicId) },
    public_id: publicId,
  }
}

export async function storeUpload(world: World, form: Record<string, unknown>) {
  const { public_id: publicId, signature, file } = form
  if (typeof publicId !== 'string' || signature !== signatureOf(publicId)) {
    return refuse(403, 'SIGNATURE_INVALID')
  }
  // A form that was put together wrongly sends the text "[object Object]" in place of the picture.
  if (!(file instanceof Blob) || file.size === 0) return refuse(400, 'PHOTO_FORMAT')
  world.uploads.set(publicId, await file.arrayBuffer())
}

/** The address of a picture, below the API's base, once it was uploaded for this very resource. */
export function uploadedPicture(
  world: World,
  resource: string,
  publicId: unknown,
  refusal = 'PHOTO_NOT_UPLOADED',
): string {
  const isThere =
    typeof publicId === 'string' &&
    publicId.startsWith(`${resource}/`) &&
    world.uploads.has(publicId)
  return isThere ? `media/${publicId}` : refuse(400, refusal)
}
