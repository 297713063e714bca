import { groupOf, renterKycRequired, RESTRICTED_ALLOWED_GROUPS } from '@/rules'

import { readAll } from '../calendars/read'
import type { StoredListing } from '../listings/records'
import { refuse } from '../refusal'
import type { Person, World } from '../world'

/** A place that this person may book, whatever time they want. */
export function placeToBook(world: World, renter: Person, listingId: string): StoredListing {
  const listing = world.listings.get(listingId)
  if (listing?.status !== 'active') return refuse(404, 'LISTING_NOT_FOUND')
  const group = groupOf(listing.category)

  if (listing.ownerId === renter.id) refuse(403, 'CANNOT_BOOK_OWN_LISTING')
  if (renter.record.teen) {
    if (group !== 'sports') refuse(403, 'TEEN_NOT_ALLOWED')
    if (!listing.minorsWelcome) refuse(403, 'TOO_YOUNG')
  }
  if (renter.record.score_band === 'restricted' && !RESTRICTED_ALLOWED_GROUPS.includes(group)) {
    refuse(403, 'SCORE_RESTRICTED')
  }
  // Somebody may have booked it elsewhere in the last minutes.
  readAll(world, listing)
  return listing
}

/** What a renter has to sort out first. The price is shown all the same. */
export function refuseUnready(
  world: World,
  { id, record }: Person,
  { listing: { category }, needsId = false }: { listing: StoredListing; needsId?: boolean },
) {
  const owes = [...world.bookings.values()].some(
    ({ renterId, overtimeOwed = 0 }) => renterId === id && overtimeOwed > 0,
  )
  if (owes) refuse(403, 'OVERTIME_UNPAID')
  if ((needsId || renterKycRequired(category)) && record.kyc_status !== 'verified') {
    refuse(403, 'KYC_REQUIRED')
  }
  if (groupOf(category) === 'car' && record.licence_status !== 'verified') {
    refuse(403, record.licence_status === 'pending' ? 'LICENCE_IN_REVIEW' : 'LICENCE_REQUIRED')
  }
}
