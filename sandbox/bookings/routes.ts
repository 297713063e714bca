import { Hono, type Context } from 'hono'

import { DAY_MS, isKraPin, normalizeEmail, onlyGuestChecksOut } from '@/rules'

import { bodyOf, type Body } from '../http'
import type { Right } from '../listings/rights'
import { phoneToAsk } from '../payments/phone'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { hostedBefore } from './before/weeks'
import { cancel, previewCancellation } from './cancel'
import { kindOf } from './kinds/kinds'
import { settleOvertimeOutside, payOvertime } from './overtime'
import { pastBookings } from './past'
import { bookingFor, forApp, inTurn, listItem, teamBookingsOf } from './read'
import { reviewsFor, writeReview } from './reviews'
import { endSession, extend, sessionOf } from './session'

function billingIn(body: Body) {
  const text = (field: string) => String(body[field] ?? '').trim()
  const pin = text('kra_pin').toUpperCase()
  const email = text('email')
  if (pin && !isKraPin(pin)) refuse(400, 'KRA_PIN_INVALID')
  if (email && !normalizeEmail(email)) refuse(400, 'EMAIL_INVALID')
  return {
    billingName: text('name'),
    billingKraPin: pin,
    billingEmail: email,
    billingAddress: text('address'),
  }
}

export const bookingRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  /** The booking of the path, for those with this right. */
  const asked = (c: Context, right: Right) =>
    bookingFor(world, caller(c), c.req.param('id') ?? '', right)
  const rented = (c: Context) => asked(c, 'use')

  return (
    new Hono()
      .get('/bookings', (c) => {
        const { id } = caller(c)
        const monthAgo = world.now() - 30 * DAY_MS
        const theirs = [...hostedBefore(world, id), ...world.bookings.values()].filter(
          ({ renterId, ownerId, endDatetime, overtimeOwed = 0 }) =>
            (renterId === id || ownerId === id) &&
            (Date.parse(endDatetime) >= monthAgo || overtimeOwed > 0),
        )
        return c.json(inTurn(world, theirs).map((booking) => listItem(world, booking, id)))
      })
      .get('/bookings/team', (c) => c.json(teamBookingsOf(world, caller(c))))
      .get('/bookings/past', (c) => c.json(pastBookings(world, caller(c), c.req.query())))
      .get('/bookings/:id', (c) => c.json(forApp(world, asked(c, 'read'), caller(c))))

      // The session
      .get('/bookings/:id/session', (c) => c.json(sessionOf(world, asked(c, 'read'))))
      .post('/bookings/:id/extend', async (c) => {
        const booking = rented(c)
        const payer = caller(c)
        const { minutes, phone } = await bodyOf(c)
        const attempt = extend(sandbox, booking, {
          payer,
          phone: phoneToAsk(payer, phone),
          minutes: Number(minutes),
        })
        return c.json({ attempt_id: attempt.id })
      })
      .post('/bookings/:id/end', (c) => {
        const booking = asked(c, 'act')
        if (kindOf(booking).byVisits) refuse(409, 'MEMBERSHIP_NO_END')
        const { renterId, listing, endDatetime } = booking
        if (
          renterId !== caller(c).id &&
          onlyGuestChecksOut(listing?.category, Date.parse(endDatetime), world.now())
        ) {
          refuse(403, 'ONLY_GUEST_CHECKS_OUT')
        }
        endSession(sandbox, booking)
        return c.json(forApp(world, booking, caller(c)))
      })
      .post('/bookings/:id/overtime/pay', async (c) => {
        const booking = rented(c)
        const payer = caller(c)
        const phone = phoneToAsk(payer, (await bodyOf(c)).phone)
        return c.json({ attempt_id: payOvertime(sandbox, booking, { payer, phone }).id })
      })
      .post('/bookings/:id/overtime/settle', async (c) => {
        const booking = asked(c, 'own')
        const { how } = await bodyOf(c)
        if (how !== 'paid_direct' && how !== 'waived') {
          return refuse(400, 'VALIDATION_FAILED', { field: 'how' })
        }
        settleOvertimeOutside(sandbox, booking, how)
        return c.body(null, 204)
      })

      .get('/bookings/:id/cancellation', (c) =>
        c.json(previewCancellation(world, asked(c, 'act'), caller(c))),
      )
      .post('/bookings/:id/cancel', (c) => {
        const booking = asked(c, 'act')
        cancel(sandbox, booking, caller(c))
        return c.json(forApp(world, booking, caller(c)))
      })

      // The receipt
      .get('/bookings/:id/invoice-link', (c) => {
        const { invoiceNumber, id, inside } = rented(c)
        if (!invoiceNumber) refuse(409, 'NOT_PAID_YET')
        return c.json({ path: `/receipts/${id}/${inside.receiptToken}` })
      })
      .patch('/bookings/:id/billing', async (c) => {
        const booking = rented(c)
        Object.assign(booking, billingIn(await bodyOf(c)))
        return c.body(null, 204)
      })

      .get('/bookings/:id/review', (c) => c.json(reviewsFor(world, asked(c, 'read'), caller(c))))
      .post('/bookings/:id/review', async (c) => {
        const booking = asked(c, 'act')
        writeReview(sandbox, booking, caller(c), await bodyOf(c))
        return c.json(reviewsFor(world, booking, caller(c)))
      })
  )
}
