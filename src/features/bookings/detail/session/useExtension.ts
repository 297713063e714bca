import { notifyManager, useQueryClient, type QueryKey } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'

import { at, postOnce } from '@/core/api/client'
import type { Booking, BookingSession } from '@/core/api/records/booking'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { bookingQuery, sessionQuery } from '@/entities/booking/queries'
import { PAYMENT_FAILURE } from '@/entities/payment/attempt'
import { usePayFrom } from '@/entities/payment/usePayFrom'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'

const pendingIn = (session: BookingSession | undefined) =>
  session?.pending_attempt?.purpose === 'extension' ? session.pending_attempt.attempt_id : null

/** How often the server has told this. */
function useReads(queryKey: QueryKey): number {
  const client = useQueryClient()
  return useSyncExternalStore(
    (onChange) => client.getQueryCache().subscribe(notifyManager.batchCalls(onChange)),
    () => client.getQueryState(queryKey)?.dataUpdateCount ?? 0,
  )
}

/** Buys more time, and follows the payment: also one that began elsewhere, or before a restart. */
export function useExtension(
  { id: bookingId, endDatetime }: Booking,
  session: BookingSession | undefined,
) {
  const client = useQueryClient()
  const payFrom = usePayFrom()
  const [wanted, setWanted] = useState<number | null>(null)
  /** The end of the paid time when more of it was offered. */
  const endBefore = useRef<string | null | undefined>(null)

  // What is bought shows in both. Until then the same time would be bought again.
  const bookingReads = useReads(bookingQuery(bookingId).queryKey)
  const sessionReads = useReads(sessionQuery(bookingId).queryKey)
  /** How often each had been read when time was bought. */
  const [readBefore, setReadBefore] = useState({ booking: -1, session: -1 })
  const awaitNews = () => setReadBefore({ booking: bookingReads, session: sessionReads })
  const showNews = () => void refresh(client, 'booking', bookingId)

  const { ask, busy, error, clearError, giveUp, failed, isPaid, isWaiting, wish } = usePrompt({
    named: pendingIn(session),
    isDue: async () => {
      const now = await readAgain(client, sessionQuery(bookingId))
      const isDue = pendingIn(now) === null && now.scheduled_end === endBefore.current
      if (!isDue) {
        awaitNews()
        showNews()
      }
      return isDue
    },
    onPaid: showNews,
  })

  const [wasPaid, setWasPaid] = useState(false)
  if (isPaid !== wasPaid) {
    setWasPaid(isPaid)
    if (isPaid) awaitNews()
  }

  // More time is there, whatever became of the call that bought it.
  const forgetFailure = useEffectEvent(() => {
    clearError()
    if (failed) giveUp()
  })
  useEffect(() => forgetFailure(), [endDatetime])

  return {
    buy: (minutes: number) => {
      setWanted(minutes)
      endBefore.current = session?.scheduled_end
      void ask(() =>
        postOnce<Asked>(
          at`/bookings/${bookingId}/extend`,
          {
            minutes,
            ...payFrom.body,
          },
          wish,
        ),
      )
    },
    /** The length whose purchase is being sent. */
    sendingMinutes: busy ? wanted : null,
    /** Where the prompt goes, masked. */
    to: payFrom.to,
    isPaid,
    isWaiting,
    /** Paid for, and not to be seen yet. */
    isToCome:
      !isWaiting && (bookingReads <= readBefore.booking || sessionReads <= readBefore.session),
    problem: busy || isWaiting ? null : (error ?? (failed ? failureText(failed) : null)),
  }
}

export type Extension = ReturnType<typeof useExtension>

function failureText(code: string): string {
  const { title, body } = PAYMENT_FAILURE[code] ?? {
    title: 'Extension payment didn’t go through',
    body: 'You haven’t been charged.',
  }
  return `${title} — ${body}`
}
