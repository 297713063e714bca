/*
 * Orders a series of weeks for a company and finds out whether an earlier try has already booked
 * them. `press` sends the order, while the check given to `usePaying` searches the person's
 * bookings for a trace of it. The two share `orderedAt`, which is zero until an order is about to
 * go out. Either path ends in `show`, which reports the booking before opening it.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'

import { needReply, postOnce } from '@/core/api/client'
import { serverNow } from '@/core/api/serverClock'
import { readAgain } from '@/core/cache/readAgain'
import { useTellsItself } from '@/core/realtime/toldOnScreen'
import { useAuth } from '@/core/session/AuthProvider'
import { bookingsQuery, timeBody, type WantedTime } from '@/entities/booking/queries'
import { isTheirs } from '@/entities/booking/status'
import { usePaying } from '@/entities/payment/usePaying'
import { MINUTE_MS } from '@/rules'

import { useAfterPaying } from '../useAfterPaying'
import { useUnseenBooking } from '../useUnseenBooking'
import type { HourlyPayers } from './useHourlyPayers'

type WeeklyOrder = {
  time: WantedTime
  payers: HourlyPayers
  onBooked: () => void
}

/** Books the same time for some weeks, which the company pays for at once. */
export function useWeeklyOrder({ time, payers, onBooked }: WeeklyOrder) {
  const client = useQueryClient()
  const { me } = useAuth()
  const { showBooking } = useAfterPaying()
  const lookForUnseen = useUnseenBooking()
  const orderedAt = useRef(0)
  const show = (bookingId: string) => {
    onBooked()
    showBooking(bookingId, { justPaid: true })
  }

  const { pay, busy, failure, wish } = usePaying(async () => {
    if (!orderedAt.current) return true
    // An order noted at 12:00:00 matches a booking created at 11:59:20 but not one from 11:58:50,
    // so an older booking of the same time isn't mistaken for this one.
    const first = (await readAgain(client, bookingsQuery)).find(
      (booking) =>
        booking.renterId === me?.id &&
        booking.listingId === time.listingId &&
        Date.parse(booking.startDatetime) === Date.parse(time.start) &&
        // Two clocks are compared here.
        Date.parse(booking.createdAt) > orderedAt.current - MINUTE_MS &&
        isTheirs(booking),
    )
    if (first) show(first.id)
    return !first
  }, time.listingId)
  // The next page says so of the first of them.
  useTellsItself(busy ? '/booking/' : undefined)

  const press = () =>
    pay(async () => {
      await lookForUnseen()({
        listingId: time.listingId,
        startDatetime: time.start,
        endDatetime: time.end,
      })
      // Set before the request, so a lost answer still leaves a trace. Later tries keep the first
      // moment; a newer one could shut out what the first try booked.
      orderedAt.current ||= serverNow()
      const body = {
        ...timeBody(time),
        weeks: payers.weeks,
        company_id: payers.request?.company_id,
        cost_centre: payers.request?.cost_centre,
      }
      const { bookings } = await needReply(
        postOnce<{ bookings: { id: string }[] }>('/bookings/series', body, wish),
      )
      if (bookings[0]) show(bookings[0].id)
    })

  // A failed order is shown ahead of a problem with the price of the series.
  return { press: () => void press(), busy, failure: failure ?? payers.seriesProblem }
}
