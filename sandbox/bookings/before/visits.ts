import { bookingRef, HOUR_MS } from '@/rules'

import { countedId, idOf } from '../../ids'
import { diceFor, type Dice } from '../../listings/dice'
import type { StoredListing } from '../../listings/records'
import { freeOf, type Taken } from '../../listings/taken'
import { regularId, REGULARS, type Regular } from '../../people/hosts'
import type { Person, World } from '../../world'
import { isOpenFor, priceOfTime, type Wanted } from '../kinds/hours'
import { priceRental } from '../price'
import type { StoredBooking } from '../records'
import { payOut, seededBooking, type SeedBooking } from '../seedBooking'
import type { PastWeeks } from './weeks'

/** How far back it goes. */
export const DAYS = 12 * 7

export const someRegular = (dice: Dice) => regularId(dice.pick(Object.keys(REGULARS) as Regular[]))

/** The first id of a place's bookings; all of them begin like it. */
export const firstIdAt = ({ id }: StoredListing) => idOf(`past weeks at ${id}`)

type Visit = {
  renterId: string
  start: number
  end: number
  spots: number
  /** Left out, what its hours cost. */
  price?: (world: World, renter: Person, time: Wanted) => SeedBooking['deal']
}

/** Books visits at one place, one after the other, and says whether they took place or were paid for. */
export function visitsAt(world: World, past: PastWeeks, listing: StoredListing) {
  const firstId = firstIdAt(listing)
  const taken = takenSince(world, listing)
  return (visit: Visit): boolean => {
    const number = past.firstNumber + past.bookings.size
    const id = countedId(firstId, past.bookings.size)
    const booking = visitOf(world, listing, visit, { id, taken })
    if (!booking) return false
    booking.bookingRef = bookingRef(new Date(booking.createdAt).getUTCFullYear(), number)
    booking.invoiceNumber = booking.bookingRef.replace('ZV', 'RCT')
    past.bookings.set(id, booking)
    return true
  }
}

const priceHours: NonNullable<Visit['price']> = (world, renter, time) => {
  const rentalCents = priceOfTime(time).baseCents
  const deal = priceRental(world, renter, { ...time, kind: 'hours', rentalCents, offer: null })
  return { ...deal, record: { ...deal.record, spots: time.spots } }
}

/** What the world's own bookings have had of the place: nobody else was there then. */
const takenSince = (world: World, { id: listingId }: StoredListing): Taken[] =>
  [...world.bookings.values()]
    .filter((booking) => booking.listingId === listingId)
    .map(({ id, startDatetime, endDatetime }) => ({
      id,
      start: Date.parse(startDatetime),
      end: Date.parse(endDatetime),
    }))

/** Somebody who was there, if the place was free and the money has been paid out by now. */
function visitOf(
  world: World,
  listing: StoredListing,
  { renterId, spots, price = priceHours, ...span }: Visit,
  { id, taken }: { id: string; taken: Taken[] },
): StoredBooking | null {
  const time = { listing, start: new Date(span.start), end: new Date(span.end), spots }
  const renter = world.people.get(renterId)
  if (!renter || !isOpenFor(listing, time.start, time.end)) return null
  if (freeOf(listing, taken, time) < spots) return null
  const dice = diceFor(id)
  const status = dice.chance(0.05) ? 'cancelled_renter' : 'completed'
  const booking = seededBooking(world, {
    id,
    renter,
    deal: price(world, renter, time),
    createdAt: span.start - dice.between(4, 96) * HOUR_MS,
    status,
  })
  if (status !== 'completed') return booking
  if (Date.parse(booking.fundsReleaseAt ?? '') > world.now()) return null
  if (dice.chance(0.04)) booking.timer = { actualStart: null, status: 'no_show' }
  payOut(booking)
  taken.push({ id, ...span, spots })
  return booking
}
