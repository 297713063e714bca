import { useQueryClient } from '@tanstack/react-query'

import type { Booking } from '@/core/api/records/booking'
import { readAgain } from '@/core/cache/readAgain'
import { ErrorForPeople } from '@/core/errorForPeople'
import { useAuth } from '@/core/session/AuthProvider'
import { bookingsQuery } from '@/entities/booking/queries'

import { bookedThen } from './AlreadyBooked'

const KNOWN_NOW =
  'You’ve already booked this time: it’s under Bookings. Confirm again only if you need it twice.'

/**
 * For the moment in which somebody confirms: gives what stops them, should the same time have been
 * paid for without their seeing it. Its answer may be on its way while the time is held.
 */
export function useUnseenBooking() {
  const client = useQueryClient()
  const { me } = useAuth()
  return () => {
    const seen = client.getQueryData(bookingsQuery.queryKey)
    const asked = readAgain(client, bookingsQuery)
    // Whoever needs it waits for it below.
    asked.catch(() => {})
    return async (
      wanted?: Partial<Pick<Booking, 'listingId' | 'startDatetime' | 'endDatetime'>>,
    ) => {
      const now = await asked
      const { listingId, startDatetime: start, endDatetime: end } = wanted ?? {}
      // Not every kind of booking tells its times when it is held.
      if (!listingId || !start || !end) return
      const time = { listingId, start, end }
      const paid = bookedThen(now, me?.id, time)
      if (paid && paid.id !== bookedThen(seen, me?.id, time)?.id)
        throw new ErrorForPeople(KNOWN_NOW)
    }
  }
}
