import type { Booking } from '@/core/api/records/booking'
import { formatDate, formatTime, rangeText } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { eatDateOf, isStayCategory, nightsBetween, placeNoun } from '@/rules'

/** Lists know less of a booking than its own record. */
export type When = Pick<
  Booking,
  'listing' | 'startDatetime' | 'endDatetime' | 'isMembership' | 'isDayPass' | 'packVisits'
> &
  Partial<Pick<Booking, 'spots' | 'guestCount' | 'serviceName'>>

/** The end of a membership or pack is the midnight after its last day. */
export const lastDay = ({ endDatetime }: Pick<Booking, 'endDatetime'>) =>
  formatDate(Date.parse(endDatetime) - 1)

/** "Tue, 12 Jan · 18:00 – 19:00 · 2 courts": the time of a booking, as its kind is told. */
export function bookingTime(booking: When): string {
  const { startDatetime, endDatetime, listing, packVisits, guestCount, spots = 1 } = booking
  const [start, end] = [new Date(startDatetime), new Date(endDatetime)]

  if (isStayCategory(listing?.category)) {
    const nights = nightsBetween(eatDateOf(start), eatDateOf(end))
    return joined(
      `${formatDate(start)} ${formatTime(start)} → ${formatDate(end)} ${formatTime(end)}`,
      countOf(nights, 'night'),
      guestCount && countOf(guestCount, 'guest'),
    )
  }
  if (packVisits) {
    return joined(`${packVisits}-visit pack`, `use by ${lastDay(booking)}`, 'one visit a day')
  }
  if (booking.isMembership) {
    return joined(
      'Monthly membership',
      `${formatDate(start)} – ${lastDay(booking)}`,
      'check in once a day',
      spots > 1 && `${spots} people`,
    )
  }
  return joined(
    booking.serviceName,
    booking.isDayPass && 'Day pass',
    rangeText(start, end),
    spots > 1 && listing && `${spots} ${placeNoun(listing.category, spots)}`,
  )
}
