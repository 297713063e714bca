import type { ReviewChecks } from '@/core/api/records/listing'
import { listingReviewChecks, REVIEW_REASONS, type ReviewReason } from '@/rules'

import type { StoredListing } from '../listings/records'
import { sendNotice } from '../notifications/push'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'

const checksOf = ({ category, images, stay, service, inside }: StoredListing) =>
  listingReviewChecks({
    category,
    photos: images.length,
    documents: inside.papers,
    staySettings: stay,
    serviceSettings: service,
    menuItems: service?.items.length,
  })

const isReady = (listing: StoredListing) => checksOf(listing).every(({ ok }) => ok)

export const reviewChecks = (listing: StoredListing): ReviewChecks => ({
  status: listing.status,
  ready: isReady(listing),
  checks: checksOf(listing),
  sentBack: listing.status === 'rejected' ? listing.inside.sentBack : null,
})

/** A new place goes to ZUVO by itself, once it has its photos. */
export function reviewWhenShown(listing: StoredListing) {
  const hasPhotos = checksOf(listing).find(({ code }) => code === 'PHOTOS')?.ok
  if (listing.status === 'draft' && hasPhotos) listing.status = 'pending_review'
}

/** One that was sent back goes in again, once nothing is missing. */
export function reviewAgain(listing: StoredListing) {
  if (listing.status !== 'rejected') return refuse(409, 'NOT_SENT_BACK')
  if (!isReady(listing)) return refuse(409, 'REVIEW_CHECKS_FAILED')
  listing.status = 'pending_review'
  listing.inside.sentBack = null
}

/** Details are saved “& resubmitted”. Nothing else that is saved takes the reasons away. */
export const reviewAgainIfReady = (listing: StoredListing) => {
  if (listing.status === 'rejected' && isReady(listing)) reviewAgain(listing)
}

// What ZUVO decides

const tellOwner = (sandbox: Sandbox, { id, ownerId }: StoredListing, title: string) =>
  sendNotice(sandbox, ownerId, { title, route: `/owner/manage/${id}` })

export function approve(sandbox: Sandbox, listing: StoredListing) {
  if (listing.status !== 'pending_review') refuse(409, 'NOT_IN_REVIEW')
  if (!isReady(listing)) refuse(409, 'REVIEW_CHECKS_FAILED')
  const owner = sandbox.world.people.get(listing.ownerId)
  if (owner?.record.kyc_status !== 'verified') refuse(409, 'KYC_REQUIRED')
  listing.status = 'active'
  tellOwner(sandbox, listing, `Live now: ${listing.title}`)
}

type Reply = { reasons: readonly ReviewReason[]; note: string | null }

export function sendBack(sandbox: Sandbox, listing: StoredListing, { reasons, note }: Reply) {
  if (listing.status !== 'pending_review') refuse(409, 'NOT_IN_REVIEW')
  listing.status = 'rejected'
  listing.inside.sentBack = {
    at: new Date(sandbox.world.now()).toISOString(),
    reasons: reasons.map((code) => ({
      code,
      title: REVIEW_REASONS[code].label,
      fix: REVIEW_REASONS[code].fix,
    })),
    note,
  }
  tellOwner(sandbox, listing, `Needs changes: ${listing.title}`)
}
