import { useQuery } from '@tanstack/react-query'

import { useAuth } from '@/core/session/AuthProvider'
import { useNow } from '@/core/ui/useNow'
import { bookingsQuery } from '@/entities/booking/queries'
import { isHeld, isTheirs } from '@/entities/booking/status'
import { HOUR_MS } from '@/rules'

const CLOCK_MS = 30_000

/** What the person has booked at a place, or holds there and hasn't paid for yet. */
export function useOwnTimes(listingId: string) {
  const { me } = useAuth()
  const now = useNow(CLOCK_MS)
  const { data: bookings = [] } = useQuery({ ...bookingsQuery, enabled: me !== null })
  const own = bookings.filter(
    (booking) =>
      booking.renterId === me?.id &&
      booking.listingId === listingId &&
      (isTheirs(booking) || isHeld(booking, now)),
  )
  return {
    /** The hour that begins then. */
    hasTime: (hour: number) =>
      own.some(
        ({ startDatetime: start, endDatetime: end }) =>
          Date.parse(start) < hour + HOUR_MS && Date.parse(end) > hour,
      ),
    /** Still to be paid for. */
    held: own.find((booking) => !isTheirs(booking) && !booking.waitsForApproval),
  }
}
