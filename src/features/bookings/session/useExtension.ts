import { useMutation, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { api, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { BookingSession } from '@/core/api/records/booking'
import { sessionQuery } from '@/entities/booking/queries'
import { PAYMENT_FAILURE } from '@/entities/payment/attempt'
import { usePayFrom } from '@/entities/payment/usePayFrom'

import { useBookingPayment } from './useBookingPayment'

/** Buys more time, and follows the payment: also one that began elsewhere, or before a restart. */
export function useExtension(bookingId: string, session: BookingSession | undefined) {
  const client = useQueryClient()
  const payFrom = usePayFrom()
  const [ownAttempt, setOwnAttempt] = useState<string | null>(null)

  // The record names an attempt only until it is answered. How it went is still to be told.
  const pending = session?.pending_attempt
  const named = pending?.purpose === 'extension' ? pending.attempt_id : null
  const [lastNamed, setLastNamed] = useState(named)
  if (named !== null && named !== lastNamed) setLastNamed(named)

  const { isPaid, failed, isWaiting } = useBookingPayment(bookingId, ownAttempt ?? lastNamed)

  const purchase = useMutation({
    mutationFn: (minutes: number) =>
      needReply(
        api<{ attempt_id: string }>('POST', `/bookings/${encodeURIComponent(bookingId)}/extend`, {
          minutes,
          ...payFrom.body,
        }),
      ),
    onSuccess: ({ attempt_id }) => setOwnAttempt(attempt_id),
    // What is on offer has probably changed.
    onError: () => void client.invalidateQueries({ queryKey: sessionQuery(bookingId).queryKey }),
  })

  return {
    buy: purchase.mutate,
    /** The length whose purchase is being sent. */
    sendingMinutes: purchase.isPending ? purchase.variables : null,
    /** Where the prompt goes, masked. */
    to: payFrom.to,
    isPaid,
    isWaiting,
    problem: purchase.isPending
      ? null
      : purchase.error
        ? errorMessage(purchase.error)
        : failed
          ? failureText(failed)
          : null,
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
