/*
 * Leads away from a screen once its payment has been answered. `goOnWith` picks the next page from
 * a company's reply, and `showBooking` opens the booking; both end in `leave`, which waits until
 * the screen is in front, refreshes the booking and closes the screen for the new page.
 */
import { useQueryClient } from '@tanstack/react-query'
import type { Href } from 'expo-router'
import { useRef } from 'react'

import type { CompanyPayment } from '@/core/api/records/company'
import { refresh } from '@/core/cache/refresh'
import { closeThenOpen } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { askedForCoPay, sentForApproval } from '@/entities/payment/payWithCompany'

/** Closes a screen that took a payment for what comes next. Only the first of these calls counts. */
export function useAfterPaying() {
  const client = useQueryClient()
  const whenInFront = useWhenInFront()
  const hasLeft = useRef(false)

  const leave = (bookingId: string, to: Href, fresh = false) =>
    whenInFront(() => {
      // Checked when the callback runs, not when `leave` is called: of several that wait, the
      // first to run wins.
      if (hasLeft.current) return
      hasLeft.current = true
      void refresh(client, 'booking', bookingId)
      closeThenOpen(to, {
        fresh,
        isAlreadyThere: ({ pathname, params }) =>
          fresh && pathname === '/booking/[id]' && params.id === bookingId,
      })
    })

  const showBooking = (id: string, { justPaid = false } = {}) => {
    // Spreading false adds nothing, so without a payment the param is absent.
    const params = { id, ...(justPaid && { justPaid: '1' }) }
    leave(id, { pathname: '/booking/[id]', params }, true)
  }

  return {
    showBooking,

    /** A company may have paid, or want something first. */
    goOnWith: (
      { coPay, pendingApproval }: CompanyPayment,
      bookingId: string,
      company: { id: string; name: string },
    ) => {
      // Asked first, so a reply with both a co-pay and an approval opens the booking.
      if (coPay) {
        void askedForCoPay(company.name, coPay)
        showBooking(bookingId)
      } else if (pendingApproval) {
        void sentForApproval(company.name, pendingApproval.expiresAt)
        leave(bookingId, { pathname: '/company/[id]', params: { id: company.id } })
      } else {
        showBooking(bookingId, { justPaid: true })
      }
    },
  }
}
