import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent } from 'react'

import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { usePaymentAttempt } from '@/entities/payment/attempt'

/** Follows an M-Pesa prompt for a booking, and shows what the booking has become once it is paid. */
export function useBookingPayment(bookingId: string, attemptId: string | null) {
  const client = useQueryClient()
  const { status, failed } = usePaymentAttempt(attemptId)
  const isPaid = status === 'succeeded'

  const onPaid = useEffectEvent(() => {
    haptics.success()
    void refresh(client, 'booking', bookingId)
  })
  useEffect(() => {
    if (isPaid) onPaid()
  }, [isPaid, attemptId])

  return {
    isPaid,
    /** Why it failed: a key of `PAYMENT_FAILURE`, or a code without words of its own. */
    failed,
    /** The payer hasn't answered yet. */
    isWaiting: attemptId !== null && !isPaid && !failed,
  }
}
