/*
 * Carries one press of the confirming button through to its end. Several weeks for a company go
 * out as a single order; anything else is held first, then sent to the pay page or charged to the
 * company. Whatever fails on the way is thrown up to `press`, which turns it into a problem for
 * the screen. Two refs outlive the renders: one blocks a second press while the first runs, the
 * other remembers a weekly order without an answer.
 */
import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useRef, useState } from 'react'

import { track } from '@/core/analytics'
import { api, ApiError, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { MyCompany } from '@/core/api/records/company'
import { isRefusal } from '@/core/api/refusal'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { clearDraft } from '@/entities/booking/drafts'
import { bookingsQuery, timeBody, type WantedTime } from '@/entities/booking/queries'
import { payWithCompany } from '@/entities/payment/payWithCompany'
import type { ListingCategory } from '@/rules'

import { useAfterPaying } from '../useAfterPaying'
import type { useHold } from '../useHold'
import type { PayWith } from '../usePayWith'

export type Problem = {
  text: string
  /** Only another time will do. */
  timeIsGone?: boolean
}

const PRICE_WENT_UP = 'The price has gone up since you opened this. Check it, then confirm again.'
const TIME_IS_GONE = ['SLOT_TAKEN', 'SLOT_BLOCKED', 'TOO_SOON', 'CLOSED_THAT_DAY']

/**
 * Only an error from the API carries a code to compare, so with any other failure the time isn't
 * reported as gone.
 */
export const problemOf = (error: unknown): Problem => ({
  text: errorMessage(error),
  timeIsGone: error instanceof ApiError && TIME_IS_GONE.includes(error.code),
})

/** The bookings of a weekly order, first week first. */
type Series = { bookings: { id: string }[] }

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
  const { me } = useAuth()
  const { showBooking, goOnWith } = useAfterPaying()
  const whenInFront = useWhenInFront()

  /** The person's own booking of this time, if they have one. */
  const findMine = async () => {
    // A stale time of zero makes the query ask the server again; a cached list could lack the
    // booking that is being looked for.
    const bookings = await client.fetchQuery({ ...bookingsQuery, staleTime: 0 })
    return bookings.find(
      ({ renterId, listingId, startDatetime, status }) =>
        renterId === me?.id &&
        listingId === time.listingId &&
        Date.parse(startDatetime) === Date.parse(time.start) &&
        status === 'confirmed',
    )
  }

  /** A weekly order went out and was never answered, so the company may have paid for it. */
  const weeksMayBeBooked = useRef(false)

  const bookWeekly = async ({ company: { id } }: MyCompany) => {
    try {
      const { bookings } = await needReply(
        api<Series>('POST', '/bookings/series', {
          ...timeBody(time),
          weeks,
          company_id: id,
          cost_centre: costCentre,
        }),
      )
      clearDraft('hourly', time.listingId)
      if (bookings[0]) showBooking(bookings[0].id, { justPaid: true })
    } catch (error) {
      // After an unanswered order, the weeks may be taken by that very order. Say the first press
      // loses its answer and the second is refused: the person's own confirmed booking at that
      // start is then shown as paid. Without the earlier lost answer, the refusal is passed on as
      // it is.
      const taken = isRefusal(error, 'SERIES_WEEKS_TAKEN')
      const mine = taken && weeksMayBeBooked.current && (await findMine())
      if (mine) return showBooking(mine.id, { justPaid: true })
      // A refusal is an answer, so nothing was booked by it. Any other failure leaves that open.
      if (!isRefusal(error)) weeksMayBeBooked.current = true
      throw error
    }
  }

  const charge = async ({ company: { id, name } }: MyCompany, bookingId: string) => {
    const reply = await payWithCompany(bookingId, {
      company_id: id,
      cost_centre: costCentre,
      note: payWith.note.trim() || undefined,
      as_work: payWith.asWork || undefined,
    })
    if (reply) goOnWith(reply, bookingId, { id, name })
  }

  const confirm = async (): Promise<Problem | void> => {
    if (company && weeks > 1) return bookWeekly(company)

    const { booking, isNew } = await holding.hold({
      ...timeBody(time),
      team_id: teamId,
      challenge_id: challengeId,
    })
    // Clearing the draft and sending the event belong to the hold, not to the press, so a retry on
    // the same hold repeats neither.
    if (isNew) {
      clearDraft('hourly', time.listingId)
      track('booking_held', {
        category: category ?? null,
        company: company !== undefined,
        ...(!company && { team: teamId !== undefined, split: false }),
      })
      // Checked only on a new hold, so that confirming again can go through. Shown 100000 and held
      // at 120000, the first press stops with the message; the next one finds the same hold and
      // goes on to pay. An unknown shown price counts as 0.
      if (booking.totalCharged > (order.shownCents ?? 0)) {
        await order.refreshPrice()
        return { text: PRICE_WENT_UP }
      }
    }
    if (!company) {
      const params = { bookingId: booking.id, method: method ?? 'mpesa' }
      // Replacing takes this page out of the history, so going back from the payment doesn't land
      // on it.
      return whenInFront(() => router.replace({ pathname: '/pay/[bookingId]', params }))
    }
    return charge(company, booking.id).catch((error: unknown) => {
      // The company has paid, but the answer to an earlier press got lost.
      if (isNew || !isRefusal(error, 'BOOKING_NOT_PAYABLE')) throw error
      showBooking(booking.id)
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
    // Each failure is caught here, so the resets below run after it too and the button can be
    // pressed again. An expired hold is dropped first, or the next press would go on with it.
    const met = await confirm().catch((error: unknown) => {
      if (isRefusal(error, 'HOLD_EXPIRED')) holding.forgetHold()
      return problemOf(error)
    })
    running.current = false
    setBusy(false)
    if (met) setProblem(met)
  }

  return { press, busy, problem }
}
