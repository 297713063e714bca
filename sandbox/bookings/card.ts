/*
 * Renders the bookings that can still be moved on as HTML blocks, with a button for each jump that
 * jumpsOf allows. Where somebody is still expected, a button for arriving and a link to the door
 * code follow. The list is reversed before it is sorted, and the sort is stable, so the newest
 * stay first within both groups.
 */
import { html } from 'hono/html'

import type { BookingStatus } from '@/core/api/records/booking'

import { calls, type Html } from '../page/layout'
import { canSignIn } from '../people/seed'
import type { World } from '../world'
import { jumpsOf, type Jump } from './jumps'
import type { StoredBooking } from './records'

/**
 * Cut off after sorting: with 10 bookings of renters who can sign in and 9 others, the 4 newest of
 * those others still show.
 */
const MOST_SHOWN = 14

/**
 * The type demands a label for every status, though jumpsOf returns nothing for failed, cancelled,
 * disputed or refunded ones, so those don't get as far as the page.
 */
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

/**
 * The times in these words repeat the sums in jumps.ts, such as MINUTE_MS / 4 for 15 seconds, so
 * change both together.
 */
const JUMP: Record<Jump, string> = {
  way_in: 'Arrival details show',
  balance: 'Balance due tomorrow',
  balance_over: 'Balance not paid in time',
  next_day: 'Next day',
  start: 'Starts now',
  unpaid: 'Payment reversed',
  nearly_over: 'Ends in 2 minutes',
  over: 'Time is up',
  payout: 'Pay out now',
  hold_nearly_over: 'Hold ends in 15 seconds',
}

/** Somebody still comes, or comes again. */
const isExpected = ({ status, isMembership }: StoredBooking) =>
  status === 'confirmed' || (status === 'active' && isMembership)

/**
 * Bookings in which something can still happen, the newest first. Those of renters who can't sign
 * in come last: only their hosts have something to do with them.
 */
export const openBookings = (world: World): Html[] =>
  [...world.bookings.values()]
    .filter(({ renterId, ownerId }) => canSignIn(renterId) || canSignIn(ownerId))
    .filter((booking) => jumpsOf(booking).length > 0)
    .reverse()
    .sort((a, b) => Number(canSignIn(b.renterId)) - Number(canSignIn(a.renterId)))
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
              isExpected(booking) &&
              html`<button class="text" ${calls(`/sandbox/bookings/${booking.id}/arrive`)}>
                  Be there
                </button>
                <a href="/sandbox/doors/${booking.listingId}">Door code</a>`
            }
          </div>
        </div>`,
    )
