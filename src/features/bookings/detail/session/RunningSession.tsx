import { useMutation, useQueryClient } from '@tanstack/react-query'
import { View } from 'react-native'

import { api } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Booking } from '@/core/api/records/booking'
import { refresh } from '@/core/cache/refresh'
import { ErrorText } from '@/core/ui/ErrorText'
import { bookingQuery } from '@/entities/booking/queries'

import { SessionTimer } from './SessionTimer'

/** The timer of a session that either side can end. */
export function RunningSession({ booking, isRenter }: { booking: Booking; isRenter: boolean }) {
  const { id } = booking
  const client = useQueryClient()
  const end = useMutation({
    mutationFn: () => api<Partial<Booking>>('POST', `/bookings/${encodeURIComponent(id)}/end`),
    onSuccess: (ended) => {
      // Shown at once, even if the booking can't be read again just then.
      client.setQueryData(bookingQuery(id).queryKey, (before) => before && { ...before, ...ended })
      return refresh(client, 'booking', id)
    },
    // The other side, or the clock, may have ended it already.
    onError: () => void refresh(client, 'booking', id),
  })
  return (
    <View>
      <SessionTimer
        booking={booking}
        isRenter={isRenter}
        onEnd={() => end.mutate()}
        ending={end.isPending}
      />
      {end.error ? <ErrorText>{errorMessage(end.error)}</ErrorText> : null}
    </View>
  )
}
