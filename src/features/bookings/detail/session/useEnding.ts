import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import { bookingQuery } from '@/entities/booking/queries'

/** Ends a running session, which either side can do. */
export function useEnding(bookingId: string) {
  const client = useQueryClient()
  const { change, ...state } = useChange('booking', bookingId)
  const end = async () => {
    const path = at`/bookings/${bookingId}/end`
    const ended = await api<Partial<Booking>>('POST', path)
    // Shown at once, even if the booking can't be read again just then.
    client.setQueryData(
      bookingQuery(bookingId).queryKey,
      (before) => before && { ...before, ...ended },
    )
  }
  return { ...state, end: () => change(end) }
}
