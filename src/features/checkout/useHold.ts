import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { api, needReply } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import { serverNow } from '@/core/api/serverClock'
import { refresh } from '@/core/cache/refresh'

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
    // When it is cut off on its way: asked again, the server gives the same booking.
    const booking = await needReply(api<Booking>('POST', '/bookings', request))
    setHeld({ asked, booking })
    void refresh(client, 'booking', booking.id)
    return { booking, isNew: true }
  }

  return { hold, isHolding: held !== null, forgetHold: () => setHeld(null) }
}
