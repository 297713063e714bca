/*
 * Turns a press on the confirm button into a booking and moves on to the right screen. `press`
 * lets one run through at a time and turns whatever `confirm` throws into a `Problem` to show.
 * `confirm` either books a weekly series for a company in one request, or first holds the time and
 * then opens the Pay screen or charges the company. The hold remembered in `holding` lets a second
 * press continue with the same booking.
 */
import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useRef, useState } from 'react'

import { track } from '@/core/analytics'
import { api, ApiError } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Booking } from '@/core/api/records/booking'
import type { MyCompany } from '@/core/api/records/company'
import { refreshBooking } from '@/core/cache/refresh'
import { closeThenOpen } from '@/core/nav/returnTrips'
import type { ListingCategory } from '@/rules'

import { clearDraft } from './drafts'
import { askedForCoPay, payWithCompany, sentForApproval } from './payWithCompany'
import { timeBody, type WantedTime } from './queries'
import type { useHold } from './useHold'
import type { PayWith } from './usePayWith'

export type Problem = {
  text: string
  /** Only another time will do. */
  timeIsGone?: boolean
}

const PRICE_WENT_UP = 'The price has gone up since you opened this. Check it, then confirm again.'
const TIME_IS_GONE = ['SLOT_TAKEN', 'SLOT_BLOCKED', 'TOO_SOON', 'CLOSED_THAT_DAY']

/**
 * Anything but an `ApiError` gives `timeIsGone: false`, so a failed connection doesn't send people
 * off to choose another time.
 */
export const problemOf = (error: unknown): Problem => ({
  text: errorMessage(error),
  timeIsGone: error instanceof ApiError && TIME_IS_GONE.includes(error.code),
})

const isRefusal = (error: unknown, code: string) => error instanceof ApiError && error.code === code

type Order = {
  time: WantedTime
  category?: ListingCategory
  teamId?: string
  challengeId?: string
  /** What the screen says that it costs. */
  shownCents?: number
  refreshPrice: () => Promise<unknown>
  payWith: PayWith
  holding: ReturnType<typeof useHold>
}

/** Holds the time and goes on to the payment, or has a company pay at once. */
export function useConfirm(order: Order) {
  const { time, category, teamId, challengeId, payWith, holding } = order
  const { company, method, weeks, costCentre } = payWith
  const client = useQueryClient()

  const openBooking = (id: string, params: { justPaid?: '1' } = {}) => {
    refreshBooking(client, id)
    closeThenOpen({ pathname: '/booking/[id]', params: { id, ...params } }, { fresh: true })
  }

  // No hold and no price check come first here. The draft is cleared only after the request has
  // succeeded, so a refused series leaves it in place.
  const bookWeekly = async ({ company: { id } }: MyCompany) => {
    const { bookings } = await api<{ bookings: { id: string }[] }>('POST', '/bookings/series', {
      ...timeBody(time),
      weeks,
      company_id: id,
      cost_centre: costCentre,
    })
    clearDraft('hourly', time.listingId)
    if (bookings[0]) openBooking(bookings[0].id, { justPaid: '1' })
  }

  const charge = async ({ company: { id, name } }: MyCompany, booking: Booking) => {
    const paid = await payWithCompany(booking.id, {
      company_id: id,
      cost_centre: costCentre,
      note: payWith.note.trim() || undefined,
      as_work: payWith.asWork || undefined,
    })
    // Without an answer there is no screen to go to: the run ends with no problem shown, and the
    // person stays where they are.
    if (!paid) return
    // A co-payment is looked at before a pending approval, and only an answer with neither counts
    // as paid. The notices aren't awaited, so they don't delay the next screen.
    if (paid.coPay) {
      void askedForCoPay(name, paid.coPay)
      openBooking(booking.id)
    } else if (paid.pendingApproval) {
      void sentForApproval(name, paid.pendingApproval.expiresAt)
      refreshBooking(client, booking.id)
      closeThenOpen({ pathname: '/company/[id]', params: { id } })
    } else {
      openBooking(booking.id, { justPaid: '1' })
    }
  }

  const confirm = async (): Promise<Problem | void> => {
    if (company && weeks > 1) return bookWeekly(company)

    // `hold` compares requests as JSON, so only what identifies the booking belongs in here. The
    // way to pay is left out, which lets somebody switch from company to own money and keep the
    // booking.
    const { booking, isNew } = await holding.hold({
      ...timeBody(time),
      team_id: teamId,
      challenge_id: challengeId,
    })
    // Limits the draft clearing, the tracking and the price check to the press that made the
    // booking.
    if (isNew) {
      clearDraft('hourly', time.listingId)
      track('booking_held', {
        category: category ?? null,
        company: company !== undefined,
        ...(!company && { team: teamId !== undefined, split: false }),
      })
      // Shown 150000 and charged 165000, the first press stops here with the message. The next one
      // finds the same hold, skips this block and goes on at 165000. Without a shown price, any
      // charge above 0 stops once.
      if (booking.totalCharged > (order.shownCents ?? 0)) {
        await order.refreshPrice()
        return { text: PRICE_WENT_UP }
      }
    }
    if (!company) {
      const params = { bookingId: booking.id, method: method ?? 'mpesa' }
      return router.replace({ pathname: '/pay/[bookingId]', params })
    }
    return charge(company, booking).catch((error: unknown) => {
      // The company has paid, but the answer to an earlier press got lost.
      if (isNew || !isRefusal(error, 'BOOKING_NOT_PAYABLE')) throw error
      openBooking(booking.id)
    })
  }

  const [problem, setProblem] = useState<Problem>()
  const [busy, setBusy] = useState(false)
  // The state is only drawn later: two presses at once would both find it off.
  const running = useRef(false)

  const press = async () => {
    if (running.current) return
    running.current = true
    setBusy(true)
    setProblem(undefined)
    const met = await confirm().catch((error: unknown) => {
      // Otherwise the next press could be given the same expired booking again instead of asking
      // for a new one.
      if (isRefusal(error, 'HOLD_EXPIRED')) holding.forgetHold()
      return problemOf(error)
    })
    // Reached after failures too, because the `catch` above has turned them into a value; the
    // button can't stay blocked by one.
    running.current = false
    setBusy(false)
    if (met) setProblem(met)
  }

  return { press, busy, problem }
}
