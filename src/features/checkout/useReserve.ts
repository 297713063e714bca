import { router } from 'expo-router'

import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { isTheirs, isUnpaid, wasNotApproved } from '@/entities/booking/status'
import { priceWentUp } from '@/entities/payment/priceWentUp'
import { usePaying } from '@/entities/payment/usePaying'
import type { PayMethod } from '@/entities/payment/whoMayPay'

import { timeIsGone } from './timeIsGone'
import { useAfterPaying } from './useAfterPaying'
import type { HeldToPay } from './useChargeCompany'
import type { HoldRequest, useHold } from './useHold'
import { useUnseenBooking } from './useUnseenBooking'

type Order = {
  holding: ReturnType<typeof useHold>
  request: HoldRequest
  /** What the screen says that it costs. */
  shownCents?: number
  /** The part of it that is due later. */
  laterCents?: number
  refreshPrice: () => Promise<unknown>
  /** Who pays: a company at once, everybody else on the Pay screen. */
  payWith: {
    company?: object
    pay: (held: HeldToPay) => Promise<void>
    payParams: { method?: PayMethod; split?: '1'; challengeId?: string }
  }
  /** Once, when the time is kept. */
  onHeld?: () => void
}

/** What confirming a review does: holds what was quoted, and goes on to its payment. */
export function useReserve(order: Order) {
  const { holding, request, shownCents = 0, laterCents = 0, refreshPrice, payWith, onHeld } = order
  const { showBooking } = useAfterPaying()
  const whenInFront = useWhenInFront()
  const lookForUnseen = useUnseenBooking()

  const { pay, busy, failure, clearError, wish } = usePaying(async () => {
    const booking = await holding.read()
    // Once it is called off, the same time is wanted anew.
    if (!booking || wasNotApproved(booking) || booking.status.startsWith('cancelled')) return true
    if (isUnpaid(booking) && !booking.waitsForApproval) return true
    showBooking(booking.id, { justPaid: isTheirs(booking) })
    return false
  })

  const press = () =>
    pay(async () => {
      // Meanwhile: holding a time costs nothing.
      const refuseUnseen = lookForUnseen()
      const { booking, isNew } = await holding
        .hold(request, shownCents)
        .catch(async (failure: unknown) => {
          // It may be their own booking that has taken the time.
          if (timeIsGone(failure)) await refuseUnseen()
          throw failure
        })
      if (isNew) {
        onHeld?.()
        if (booking.totalCharged > shownCents) {
          await refreshPrice()
          throw priceWentUp()
        }
      }
      await refuseUnseen(booking)
      if (payWith.company) {
        const amountCents = booking.totalCharged - laterCents
        return payWith.pay({ bookingId: booking.id, amountCents, wish })
      }
      const params = { bookingId: booking.id, ...payWith.payParams }
      whenInFront(() => router.replace({ pathname: '/pay/[bookingId]', params }))
    })

  return { press: () => void press(), busy, failure, clearError }
}
