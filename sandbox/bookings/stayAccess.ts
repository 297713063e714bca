/*
 * Puts together the address, access details and contact of a stay from its listing. A guest gets
 * them only while the booking is paid, keeps its time and has reached the reveal time. Other
 * readers pass without that test, so the caller must have checked their right to the booking.
 */
import type { StayAccess } from '@/core/api/records/booking'
import { STAY_ACCESS_REVEAL_MS, STAY_CHECK_IN_DEFAULT, STAY_CHECK_OUT_DEFAULT } from '@/rules'

import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { StoredBooking } from './records'
import { keepsTime } from './slots'

/**
 * How to arrive at a stay: for its guest from the day before, also where they only forgot to check in; for
 * the host's side always.
 */
export function stayAccess(world: World, booking: StoredBooking, reader: Person): StayAccess {
  const listing = world.listings.get(booking.listingId)
  const details = listing?.inside.stay
  if (!listing || !details) return refuse(400, 'NOT_A_STAY')
  const { checkInMin = STAY_CHECK_IN_DEFAULT, checkOutMin = STAY_CHECK_OUT_DEFAULT } =
    listing.stay ?? {}
  // Counted back from the booking's start, and sent even when the rest is held back, so that the
  // app can say when to return.
  const revealAt = Date.parse(booking.startDatetime) - STAY_ACCESS_REVEAL_MS
  const common = { checkInMin, checkOutMin, revealAt: new Date(revealAt).toISOString() }

  const isGuest = booking.renterId === reader.id
  const isPaid = booking.status !== 'pending_payment'
  // keepsTime is asked instead of the status, so that a paid no-show can still find the way.
  if (isGuest && !(isPaid && keepsTime(world, booking) && world.now() >= revealAt)) {
    return { ...common, available: false }
  }

  // The owner stands in for a contact name or phone that the stay doesn't give.
  const host = world.people.get(listing.ownerId)
  return {
    ...common,
    available: true,
    address: listing.addressText ?? '',
    latitude: listing.latitude,
    longitude: listing.longitude,
    access: details.access ?? '',
    contact: {
      name: details.contactName ?? host?.record.full_name ?? 'Host',
      phone: details.contactPhone ?? host?.phone ?? '',
    },
  }
}
