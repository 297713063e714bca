import { useQueryClient } from '@tanstack/react-query'
import { useIsFocused, type Href } from 'expo-router'
import { useEffect, useEffectEvent, useRef } from 'react'

import { track } from '@/core/analytics'
import type { Booking } from '@/core/api/records/booking'
import { refreshBooking } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { closeThenOpen } from '@/core/nav/returnTrips'

export const isUnpaid = ({ status }: Booking) =>
  status === 'pending_payment' || status === 'payment_failed'

/**
 * Closes the Pay screen for the booking's own once that is paid, or has gone on in another way.
 * Gives what closes it for another reason. Either happens once, and only while Pay is in front.
 */
export function useLeavePay(booking: Booking | undefined) {
  const client = useQueryClient()
  const inFront = useIsFocused()
  const hasLeft = useRef(false)

  const leave = (to: Href) => {
    if (!booking || !inFront || hasLeft.current) return
    hasLeft.current = true
    refreshBooking(client, booking.id)
    closeThenOpen(to, {
      fresh: true,
      isAlreadyThere: ({ pathname, params }) =>
        pathname === '/booking/[id]' && params.id === booking.id,
    })
  }

  const leaveForBooking = useEffectEvent(() => {
    if (!booking || hasLeft.current) return
    const isPaid = booking.status === 'confirmed' || booking.status === 'active'
    if (isPaid) {
      track('booking_paid', { category: booking.listing?.category ?? null })
      haptics.success()
    }
    const params = { id: booking.id, ...(isPaid && { justPaid: '1' }) }
    leave({ pathname: '/booking/[id]', params })
  })

  const isSettled = booking !== undefined && !isUnpaid(booking)
  useEffect(() => {
    if (isSettled && inFront) leaveForBooking()
  }, [isSettled, inFront])

  return leave
}
