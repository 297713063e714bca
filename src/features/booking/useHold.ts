import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { api, ApiError } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import { serverNow } from '@/core/api/serverClock'
import { refreshBooking } from '@/core/cache/refresh'

export type HoldRequest = {
  listing_id: string
  start: string
  end: string
  spots?: number
  team_id?: string
  challenge_id?: string
}

const isHeld = ({ holdExpiresAt }: Booking) =>
  holdExpiresAt !== null && Date.parse(holdExpiresAt) > serverNow()

/**
 * Has the server keep a time for the person, once: whoever presses again, or chooses another way
 * to pay, goes on with the booking that is there. Only another request makes another one.
 */
export function useHold() {
  const client = useQueryClient()
  const [held, setHeld] = useState<{ asked: string; booking: Booking } | null>(null)

  const hold = async (request: HoldRequest): Promise<{ booking: Booking; isNew: boolean }> => {
    const asked = JSON.stringify(request)
    if (held?.asked === asked && isHeld(held.booking)) {
      return { booking: held.booking, isNew: false }
    }
    const booking = await api<Booking | null>('POST', '/bookings', request)
    // Cut off on its way. Asked again, the server gives the same booking.
    if (!booking) throw new ApiError(0, 'NETWORK')
    setHeld({ asked, booking })
    refreshBooking(client, booking.id)
    return { booking, isNew: true }
  }

  return { hold, isHolding: held !== null, forgetHold: () => setHeld(null) }
}
