import { Hono, type Context } from 'hono'

import { GROUP_RULES, groupOf } from '@/rules'

import { bodyOf } from '../http'
import { newId } from '../ids'
import type { StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { uploadedPicture, uploadTarget } from '../uploads/uploads'
import { jpegSize } from './jpegSize'
import { reviewWhenShown } from './review'

const refuseFull = ({ category, images }: StoredListing) => {
  if (images.length >= GROUP_RULES[groupOf(category)].maxPhotos) refuse(409, 'PHOTO_LIMIT_REACHED')
}

/** The cover comes first. */
const makeCover = (listing: StoredListing, coverId?: string) => {
  listing.images = listing.images
    .map((image) => ({ ...image, isPrimary: image.id === coverId }))
    .sort((a, b) => Number(b.isPrimary) - Number(a.isPrimary))
}

/** The photos of a place, as its host arranges them. */
export function photoRoutes({ world, caller }: Sandbox) {
  const runBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'run')
  const photoIn = (c: Context, { images }: StoredListing) =>
    images.find(({ id }) => id === c.req.param('image')) ?? refuse(404, 'NOT_FOUND')
  const storeOf = (c: Context, { id }: StoredListing) => `listings/${id}/images/${caller(c).id}`

  return new Hono()
    .post('/listings/:id/images/upload-target', (c) => {
      const listing = runBy(c)
      refuseFull(listing)
      return c.json(uploadTarget(storeOf(c, listing)))
    })
    .post('/listings/:id/images', async (c) => {
      const listing = runBy(c)
      const { public_id } = await bodyOf(c)
      const path = uploadedPicture(world, storeOf(c, listing), public_id)
      const size = jpegSize(new Uint8Array(world.uploads.get(String(public_id)) ?? []))
      // Asked once more after a lost answer, it is still the same photo.
      if (listing.images.every(({ cloudinaryVersions }) => cloudinaryVersions.full !== path)) {
        refuseFull(listing)
        listing.images.push({
          id: newId(),
          isPrimary: listing.images.length === 0,
          widthPx: size?.width ?? null,
          heightPx: size?.height ?? null,
          cloudinaryVersions: { thumb: path, card: path, hero: path, full: path },
        })
      }
      reviewWhenShown(listing)
      return c.body(null, 204)
    })
    .post('/listings/:id/images/:image/primary', (c) => {
      const listing = runBy(c)
      makeCover(listing, photoIn(c, listing).id)
      return c.body(null, 204)
    })
    .patch('/listings/:id/images/:image/focal', async (c) => {
      const photo = photoIn(c, runBy(c))
      const { x, y } = await bodyOf(c)
      const isPoint = [x, y].every((share) => typeof share === 'number' && share >= 0 && share <= 1)
      if (!isPoint) refuse(400, 'VALIDATION_FAILED', { field: 'x' })
      Object.assign(photo, { focalX: x, focalY: y })
      return c.body(null, 204)
    })
    .delete('/listings/:id/images/:image', (c) => {
      const listing = runBy(c)
      const gone = photoIn(c, listing)
      listing.images = listing.images.filter((image) => image !== gone)
      if (gone.isPrimary) makeCover(listing, listing.images[0]?.id)
      return c.body(null, 204)
    })
}
