import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { api, needReply } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import { serverNow } from '@/core/api/serverClock'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { bookingQuery } from '@/entities/booking/queries'

import { noteHeld } from './moneyAsked'

/** What was quoted, and where the server is asked to hold it. */
export type HoldRequest = {
  path: `/bookings${'' | '/day-pass' | '/membership' | '/pack' | '/stays' | '/services'}`
  body: object
}

/** Not every kind of booking answers with more than this when it is held. */
type Held = Pick<Booking, 'id' | 'totalCharged'> & Partial<Booking>

/** The time isn't kept any more, and nobody has paid for it. */
const isGone = ({ status, holdExpiresAt }: Held) =>
  status === 'payment_failed' ||
  status?.startsWith('cancelled') ||
  (status === 'pending_payment' && !(holdExpiresAt && Date.parse(holdExpiresAt) > serverNow()))

/**
 * Has the server keep a time for the person, once: whoever presses again, or chooses another way
 * to pay, goes on with the booking that is there. Only another request makes another one.
 */
export function useHold() {
  const client = useQueryClient()
  // Read within the press that has changed it, so a state would come too late.
  const held = useRef<{ asked: string; booking: Held } | null>(null)
  const [isHolding, setHolding] = useState(false)

  const hold = async (request: HoldRequest): Promise<{ booking: Held; isNew: boolean }> => {
    const asked = JSON.stringify(request)
    if (held.current?.asked === asked && !isGone(held.current.booking)) {
      return { booking: held.current.booking, isNew: false }
    }
    // When it is cut off on its way: asked again, the server gives the same booking.
    const booking = await needReply(api<Held>('POST', request.path, request.body))
    held.current = { asked, booking }
    setHolding(true)
    noteHeld(booking)
    void refresh(client, 'booking', booking.id)
    return { booking, isNew: true }
  }

  /** What has become of it; null before anything was held. */
  const read = async (): Promise<Booking | null> => {
    if (!held.current) return null
    const booking = await readAgain(client, bookingQuery(held.current.booking.id))
    held.current = { ...held.current, booking }
    return booking
  }

  return { hold, read, isHolding }
}
