import type { Booking, BookingListItem, TeamBooking } from '@/core/api/records/booking'
import { eatDateOf } from '@/rules'

import { opponentsPartOf } from '../challenges/pitch'
import { may, REFUSAL, type Right } from '../listings/rights'
import { refundedShares } from '../payments/refund'
import { refuse } from '../refusal'
import { familyPayment } from '../teams/payingBack'
import { playsIn, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { apartOf } from './before/apart'
import { bookedBefore } from './before/weeks'
import { companyInvoiceOf } from './companyInvoice'
import { isOn, isTheirs } from './outcome'
import type { StoredBooking } from './records'
import { reportableUntil } from './release'

export const bookingWith = (world: World, id: string): StoredBooking | undefined =>
  world.bookings.get(id) ?? apartOf(world).get(id) ?? bookedBefore(world, id)

/** The booking, for somebody with this right. Who may not open it doesn't learn that it exists. */
export function bookingFor(world: World, person: Person, id: string, right: Right): StoredBooking {
  const booking = bookingWith(world, id)
  if (!booking || !may(world, person, 'read', booking)) return refuse(404, 'BOOKING_NOT_FOUND')
  return may(world, person, right, booking) ? booking : refuse(403, REFUSAL[right])
}

/** The same, for whoever rents it. */
export const rentedBy = (world: World, person: Person, id: string): StoredBooking =>
  bookingFor(world, person, id, 'use')

export type Side = 'renter' | 'owner'

/** On which side somebody is who may act in it: those who run the place are on its owner's. */
export const sideOf = ({ renterId }: StoredBooking, { id }: Person): Side =>
  renterId === id ? 'renter' : 'owner'

/** What the renter's company pays, and for whom it wants its receipt, is nobody else's business. */
const withoutBilling = (booking: Booking): Booking => ({
  ...booking,
  billingName: null,
  billingKraPin: null,
  billingEmail: null,
  billingAddress: null,
  coPay: null,
})

const named = (world: World, personId: string): Booking['owner'] => {
  const fullName = world.people.get(personId)?.record.full_name
  return fullName ? { fullName } : undefined
}

export function forApp(world: World, stored: StoredBooking, reader: Person): Booking {
  const { inside, ...booking } = stored
  return {
    ...(booking.renterId === reader.id
      ? {
          ...booking,
          fundsReleasedAt: inside.depositReturnedAt,
          familyPayer: named(world, familyPayment(stored)?.payerId ?? '')?.fullName,
        }
      : withoutBilling(booking)),
    owner: named(world, stored.ownerId),
    renter: booking.renterId === reader.id ? undefined : named(world, booking.renterId),
    fundsReleaseAt: reportableUntil(world, stored, reader),
    waitsForApproval: inside.waitsForAnswer,
    opponentsPart: opponentsPartOf(world, stored),
    companyInvoice: booking.renterId === reader.id ? null : companyInvoiceOf(world, stored),
    refundedTo: refundedShares(world, inside.payments, booking.renterId),
  }
}

export const listItem = (
  world: World,
  booking: StoredBooking,
  readerId = booking.renterId,
): BookingListItem => ({
  id: booking.id,
  bookingRef: booking.bookingRef,
  status: booking.status,
  renterId: booking.renterId,
  ownerId: booking.ownerId,
  listingId: booking.listingId,
  listing: booking.listing,
  owner: named(world, booking.ownerId),
  startDatetime: booking.startDatetime,
  endDatetime: booking.endDatetime,
  createdAt: booking.createdAt,
  holdExpiresAt: booking.holdExpiresAt,
  waitsForApproval: booking.inside.waitsForAnswer,
  totalCharged: booking.totalCharged,
  sponsorPaidCents: booking.sponsorPaidCents,
  walletCreditApplied: booking.walletCreditApplied,
  coPay: booking.renterId === readerId ? booking.coPay : null,
  isMembership: booking.isMembership,
  isDayPass: booking.isDayPass,
  packVisits: booking.packVisits,
  visitsUsed: booking.visitsUsed,
  overtimeOwed: booking.overtimeOwed,
  visitedToday: booking.visits?.[0]?.day === eatDateOf(world.now()),
  isNoShow: booking.timer?.status === 'no_show',
})

/** Behind all times to come. */
const LAST = Number.MAX_SAFE_INTEGER

/** The booking that is on comes first, then the next ones, and at last what is over. */
export const inTurn = (world: World, bookings: readonly StoredBooking[]): StoredBooking[] => {
  const placeOf = (booking: StoredBooking) => {
    const { status, startDatetime, endDatetime, isMembership } = booking
    const [start, end] = [Date.parse(startDatetime), Date.parse(endDatetime)]
    if (!isOn(booking) || (status !== 'active' && end < world.now())) return LAST - start
    // A membership runs for weeks, of which nobody is there for most.
    if (isMembership) return end
    return status === 'active' ? 0 : start
  }
  return [...bookings].sort((one, other) => placeOf(one) - placeOf(other))
}

/** What others have booked for teams that this person plays in. */
export const teamBookingsOf = (world: World, person: Person): TeamBooking[] =>
  [...world.bookings.values()]
    .filter(
      ({ renterId, teamId }) => renterId !== person.id && teamId && playsIn(world, person, teamId),
    )
    .filter(isTheirs)
    .map(({ id, status, startDatetime, endDatetime, listing, teamId, inside }) => ({
      id,
      status,
      startDatetime,
      endDatetime,
      listing: listing && { title: listing.title },
      team: { name: teamWith(world, teamId ?? '')?.name ?? '' },
      myCheckedInAt: inside.arrivals[person.id] ?? null,
    }))
