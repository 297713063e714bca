import { useQuery } from '@tanstack/react-query'

import { isOpening } from '@/core/cache/isOpening'
import { useAuth } from '@/core/session/AuthProvider'
import { bookingsQuery } from '@/entities/booking/queries'
import { isTheirs } from '@/entities/booking/status'
import { eatDateOf, type DateText } from '@/rules'

/**
 * The day from which another membership covers nothing that the person has paid for already.
 * Undefined where they have none there; null until that is known.
 */
export function useRenewalDay(listingId: string): DateText | null | undefined {
  const { me } = useAuth()
  const bookings = useQuery({ ...bookingsQuery, refetchOnMount: 'always' })
  if (isOpening(bookings)) return null
  const ends = bookings.data
    ?.filter(
      (booking) =>
        booking.renterId === me?.id &&
        booking.listingId === listingId &&
        booking.isMembership &&
        !booking.packVisits &&
        isTheirs(booking),
    )
    .map(({ endDatetime }) => Date.parse(endDatetime))
  return ends?.length ? eatDateOf(Math.max(...ends)) : undefined
}
