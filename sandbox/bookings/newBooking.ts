import { randomBytes } from 'node:crypto'

import type { Booking } from '@/core/api/records/booking'
import { bookingRef } from '@/rules'

import { newId } from '../ids'
import { kept } from '../kept'
import type { Person, World } from '../world'
import type { Deal } from './kinds/kind'
import { COURSES } from './kinds/kinds'
import type { StoredBooking } from './records'

/** The number of a world’s first booking: where one stands in for the past, its own begin elsewhere. */
export const firstNumberOf = kept(() => 1)

/** A booking that is held for its renter, on the terms of the deal. */
export function newBooking(
  world: World,
  renter: Person,
  { listing, start, end, record, inside }: Omit<Deal, 'quote'>,
  { id = newId(), asked = id }: { id?: string; asked?: string } = {},
): StoredBooking {
  const now = world.now()
  const { holdMs, entry } = COURSES[inside.kind]
  const booking: Booking = {
    id,
    status: 'pending_payment',
    renterId: renter.id,
    ownerId: listing.ownerId,
    listingId: listing.id,
    listing: { title: listing.title, category: listing.category },
    bookingRef: bookingRef(
      new Date(now).getUTCFullYear(),
      firstNumberOf(world) + world.bookings.size,
    ),
    startDatetime: start.toISOString(),
    endDatetime: end.toISOString(),
    createdAt: new Date(now).toISOString(),
    holdExpiresAt: new Date(now + holdMs).toISOString(),
    paymentStarted: false,
    teamId: null,
    cancellationPolicy: listing.cancellationPolicy,
    timer: null,
    fundsReleaseAt: null,
    fundsReleasedAt: null,
    invoiceNumber: null,
    renterUnder18: renter.record.teen ?? false,
    ...record,
  }
  const { opensAt, closesAt } = entry(booking)
  return {
    ...booking,
    inside: {
      asked,
      payments: [],
      paidOutCents: 0,
      depositReturnedAt: null,
      qr: {
        payload: {
          bookingId: id,
          listingId: listing.id,
          renterId: renter.id,
          validFrom: new Date(opensAt).toISOString(),
          validUntil: new Date(closesAt).toISOString(),
        },
        secret_hex: randomBytes(32).toString('hex'),
      },
      waitsForAnswer: false,
      receiptToken: newId(),
      arrivals: {},
      endedAt: null,
      movedMs: 0,
      reminded: [],
      reviews: {},
      ...inside,
    },
  }
}
