import { useEffect, useEffectEvent } from 'react'

import { track } from '@/core/analytics'
import type { Booking } from '@/core/api/records/booking'
import { haptics } from '@/core/device/haptics'
import { isTheirs, isUnpaid } from '@/entities/booking/status'

import { useAfterPaying } from '../useAfterPaying'

/**
 * Closes the Pay screen for the booking's own once that is paid, or has gone on in another way.
 * Gives what closes it for a company's answer.
 */
export function useLeavePay(booking: Booking | undefined) {
  const { showBooking, goOnWith } = useAfterPaying()

  const leaveForBooking = useEffectEvent(() => {
    if (!booking) return
    const isPaid = isTheirs(booking)
    if (isPaid) {
      track('booking_paid', { category: booking.listing?.category ?? null })
      haptics.success()
    }
    showBooking(booking.id, { justPaid: isPaid })
  })

  const isSettled = booking !== undefined && !isUnpaid(booking)
  useEffect(() => {
    if (isSettled) leaveForBooking()
  }, [isSettled])

  return goOnWith
}
