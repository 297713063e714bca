import { useQueryClient } from '@tanstack/react-query'

import { useChange } from '@/core/actions/useChange'
import { api } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import { bookingQuery } from '@/entities/booking/queries'

import { SessionTimer } from './SessionTimer'

/** The timer of a session that either side can end. */
export function RunningSession({ booking, isRenter }: { booking: Booking; isRenter: boolean }) {
  const { id } = booking
  const client = useQueryClient()
  const { change, busy, error } = useChange('booking', id)
  const end = async () => {
    const ended = await api<Partial<Booking>>('POST', `/bookings/${encodeURIComponent(id)}/end`)
    // Shown at once, even if the booking can't be read again just then.
    client.setQueryData(bookingQuery(id).queryKey, (before) => before && { ...before, ...ended })
  }
  return (
    <SessionTimer
      booking={booking}
      isRenter={isRenter}
      onEnd={() => void change(end)}
      ending={busy}
      problem={error}
    />
  )
}
