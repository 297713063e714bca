import { html } from 'hono/html'

import type { BookingStatus } from '@/core/api/records/booking'

import { jumpsOf, type Jump } from './jumps'
import { PEOPLE, personId } from '../people/seed'
import type { World } from '../world'
import { calls, type Html } from '../page/layout'

const MOST_SHOWN = 12

const STATUS: Record<BookingStatus, string> = {
  pending_payment: 'Held',
  payment_failed: 'Not paid',
  confirmed: 'Confirmed',
  active: 'Running',
  completed: 'Over',
  cancelled_renter: 'Cancelled',
  cancelled_owner: 'Cancelled by the owner',
  disputed: 'Disputed',
  refunded: 'Refunded',
}

const JUMP: Record<Jump, string> = {
  start: 'Starts now',
  unpaid: 'Payment reversed',
  nearly_over: 'Ends in 2 minutes',
  over: 'Time is up',
  payout: 'Pay out now',
  hold_nearly_over: 'Hold ends in 15 seconds',
}

const canSignIn = new Set(PEOPLE.map(({ role }) => personId(role)))

/** Bookings in which something can still happen, the newest first. */
export const openBookings = (world: World): Html[] =>
  [...world.bookings.values()]
    .filter((booking) => canSignIn.has(booking.renterId) && jumpsOf(booking).length > 0)
    .reverse()
    .slice(0, MOST_SHOWN)
    .map(
      (booking) =>
        html`<div id="booking-${booking.id}" class="booking">
          <p>
            <b>${booking.listing?.title}</b><br />
            <small>
              ${world.people.get(booking.renterId)?.record.full_name} · ${STATUS[booking.status]} ·
              ${booking.bookingRef}
            </small>
          </p>
          <div class="choices">
            ${jumpsOf(booking).map(
              (to) =>
                html`<button ${calls(`/sandbox/bookings/${booking.id}/jump`, { to })}>
                  ${JUMP[to]}
                </button>`,
            )}
            ${
              booking.status === 'confirmed' &&
              html`<button class="text" ${calls(`/sandbox/bookings/${booking.id}/arrive`)}>
                Be there
              </button>`
            }
          </div>
        </div>`,
    )
