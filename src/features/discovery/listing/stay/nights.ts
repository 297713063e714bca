import type { BookedWindow, Listing } from '@/core/api/records/listing'
import { addDays, eatDateAt, isStayCategory, stayNights, stayWindow, type DateText } from '@/rules'

/* Which nights can be had at a home. A date stands for the night that begins on it. */

export type Stay = NonNullable<Listing['stay']>
export type StayListing = Listing & { stay: Stay }

export const isStay = (listing: Listing): listing is StayListing =>
  Boolean(listing.stay) && isStayCategory(listing.category)

const DATES_ON_OFFER = 60

/** On which somebody can check in. */
export const datesOnOffer = (today: DateText) => stayNights(today, DATES_ON_OFFER)

/** When the longest stay is over that begins on the last of them. */
export const lastCheckOut = ({ maxNights, checkOutMin }: Stay, today: DateText) =>
  new Date(eatDateAt(addDays(today, DATES_ON_OFFER + maxNights), checkOutMin))

/** The nights that somebody has already. */
export function nightsTaken(
  { checkInMin, checkOutMin, maxNights }: Stay,
  booked: readonly BookedWindow[],
  today: DateText,
): Set<DateText> {
  const times = booked.map(({ start, end }) => ({ start: new Date(start), end: new Date(end) }))
  const isTaken = (night: DateText) => {
    const wanted = stayWindow(night, addDays(night, 1), checkInMin, checkOutMin)
    return times.some(({ start, end }) => start < wanted.end && end > wanted.start)
  }
  return new Set(stayNights(today, DATES_ON_OFFER + maxNights).filter(isTaken))
}

/** How many nights can follow a check-in, up to the most that the host allows. */
export function nightsFree(stay: Stay, taken: ReadonlySet<DateText>, checkIn: DateText): number {
  const first = stayNights(checkIn, stay.maxNights).findIndex((night) => taken.has(night))
  return first < 0 ? stay.maxNights : first
}
