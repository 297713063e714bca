import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { needReply, postOnce } from '@/core/api/client'
import type { Booking, BookingListItem } from '@/core/api/records/booking'
import { serverNow } from '@/core/api/serverClock'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { useTellsItself } from '@/core/realtime/toldOnScreen'
import { useAuth } from '@/core/session/AuthProvider'
import { bookingQuery, bookingsQuery } from '@/entities/booking/queries'
import { isTheirs } from '@/entities/booking/status'
import { eatDateOf, type DateText } from '@/rules'

import { noteHeld } from './moneyAsked'

/** What was quoted, and where the server is asked to hold it. */
export type HoldRequest = {
  path: `/bookings${'' | '/day-pass' | '/membership' | '/pack' | '/stays' | '/services'}`
  /** One of `start`, `date` and `check_in` tells when it begins. */
  body: {
    listing_id: string
    start?: string
    date?: DateText
    check_in?: DateText
    [more: string]: unknown
  }
}

/** Not every kind of booking answers with more than this when it is held. */
type Held = Pick<Booking, 'id' | 'totalCharged'> & Partial<Booking>

/** The time isn't kept any more, and nobody has paid for it. */
const isGone = ({ status, holdExpiresAt }: Held) =>
  status === 'payment_failed' ||
  status?.startsWith('cancelled') ||
  (status === 'pending_payment' && !(holdExpiresAt && Date.parse(holdExpiresAt) > serverNow()))

const beginsThen = ({ startDatetime }: BookingListItem, { body }: HoldRequest) =>
  body.start
    ? Date.parse(startDatetime) === Date.parse(body.start)
    : eatDateOf(Date.parse(startDatetime)) === (body.date ?? body.check_in)

/**
 * Has the server keep a time for the person, once: whoever presses again, or chooses another way
 * to pay, goes on with the booking that is there. Only another request makes another one.
 */
export function useHold() {
  const client = useQueryClient()
  const { me } = useAuth()
  const sendOnce = useSendOnce('hold')
  // Read within the press that has changed it, so a state would come too late.
  const held = useRef<{ asked: string; booking: Held } | null>(null)
  const [heldId, setHeldId] = useState<string>()
  // A company may pay at once, and the next page says so.
  useTellsItself(heldId && `/booking/${heldId}`)

  /** What was held all the same, when only the answer to it got lost. */
  const findHeld = async (request: HoldRequest, shownCents: number) =>
    (await readAgain(client, bookingsQuery)).find(
      (booking) =>
        booking.renterId === me?.id &&
        booking.listingId === request.body.listing_id &&
        booking.status === 'pending_payment' &&
        !booking.waitsForApproval &&
        booking.totalCharged === shownCents &&
        beginsThen(booking, request) &&
        !isGone(booking),
    )

  const hold = async (
    request: HoldRequest,
    shownCents: number,
  ): Promise<{ booking: Held; isNew: boolean }> => {
    const asked = JSON.stringify(request)
    if (held.current?.asked === asked && !isGone(held.current.booking)) {
      return { booking: held.current.booking, isNew: false }
    }
    const known = client.getQueryData(bookingsQuery.queryKey)
    /** Then they see above the button that they have it, and want another one. */
    const isKnown = (id: string) => known?.some((one) => one.id === id && isTheirs(one)) ?? false
    const booking = await sendOnce<Held, Held>({
      what: request,
      send: (wish) => needReply(postOnce<Held>(request.path, request.body, wish)),
      find: () => findHeld(request, shownCents),
      isOver: async ({ id }) => isKnown(id) || isGone(await readAgain(client, bookingQuery(id))),
    })
    held.current = { asked, booking }
    setHeldId(booking.id)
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

  return { hold, read, isHolding: heldId !== undefined }
}
