import type { AttendantGate, GateArrival } from '@/core/api/records/staff'
import { addDays, BAND_LABEL, dayPassWindow, eatDateAt, eatDateOf } from '@/rules'

import { isOver, isTheirs } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import type { StoredListing } from '../listings/records'
import type { World } from '../world'

/** Who is booked at a place today, the earliest first. */
export function arrivalsAt(world: World, listing: StoredListing): GateArrival[] {
  const today = eatDateOf(world.now())
  const [from, to] = [eatDateAt(today, 0), eatDateAt(addDays(today, 1), 0)]

  /** Members may come on any day: only those who have are told of. */
  const visitOf = ({ visits = [], startDatetime: start, endDatetime: end }: StoredBooking) => {
    const visit = visits.find(({ day }) => day === today)
    const hours = dayPassWindow(today, listing.openingHours ?? null)
    return (
      visit && {
        start: hours?.start.toISOString() ?? start,
        end: hours?.end.toISOString() ?? end,
        checkedInAt: visit.checkedInAt,
      }
    )
  }

  return [...world.bookings.values()]
    .filter((one) => one.listingId === listing.id && (isTheirs(one) || isOver(one)))
    .filter((one) => Date.parse(one.startDatetime) < to && Date.parse(one.endDatetime) > from)
    .flatMap((booking) => {
      const { startDatetime: start, endDatetime: end, timer } = booking
      const time = booking.isMembership
        ? visitOf(booking)
        : { start, end, checkedInAt: timer?.actualStart ?? null }
      const renter = world.people.get(booking.renterId)?.record
      return time
        ? {
            ...time,
            bookingRef: booking.bookingRef,
            renter: renter?.full_name ?? 'Renter',
            spots: booking.spots ?? 1,
            band: BAND_LABEL[renter?.score_band ?? 'neutral'],
            noShow: timer?.status === 'no_show',
          }
        : []
    })
    .sort((a, b) => Date.parse(a.start) - Date.parse(b.start))
}

export const gateAt = (world: World, listing: StoredListing): AttendantGate => ({
  id: listing.id,
  title: listing.title,
  addressText: listing.addressText,
  today: arrivalsAt(world, listing).length,
})
