import { Hono } from 'hono'

import type { ExpectedMoney, WalletSummary } from '@/core/api/records/wallet'

import { expectedFromActivities } from '../activities/expected'
import { movesBefore } from '../bookings/before/pay'
import { isTheirs } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import { depositOwedTo, owedToOwner } from '../bookings/release'
import { lacksReturnPhotos } from '../condition/records'
import { decidedBy, disputeAbout } from '../disputes/disputes'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { balanceOf, movesOf } from './wallet'

/** Paid for, and not settled yet with whoever had their money then. */
const isOpen = (booking: StoredBooking, settledAt: string | null) =>
  isTheirs(booking) ||
  booking.status === 'disputed' ||
  (booking.status === 'completed' && settledAt === null)

/** What a host has to do before a payout comes. */
function waitsFor(world: World, booking: StoredBooking): ExpectedMoney['waits_for'] {
  if (booking.status !== 'completed') return undefined
  if (lacksReturnPhotos(world, booking)) return 'return_photos'
  return booking.fundsReleaseAt === null ? 'delivery' : undefined
}

/** Money that is argued about waits for the decision. */
function releasedBy(world: World, booking: StoredBooking): string | null {
  const dispute = booking.status === 'disputed' && disputeAbout(world, booking)
  return dispute ? new Date(decidedBy(dispute)).toISOString() : booking.fundsReleaseAt
}

export const walletRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/wallet', (c) => {
      const person = caller(c)
      const bookings = [...world.bookings.values()]
      const expected = (booking: StoredBooking, amount_cents: number) => ({
        booking_ref: booking.bookingRef,
        releases_at: releasedBy(world, booking),
        amount_cents,
      })
      return c.json({
        balance_cents: balanceOf(person),
        pending_earnings: [
          ...bookings
            .filter(({ ownerId }) => ownerId === person.id)
            .filter((booking) => isOpen(booking, booking.fundsReleasedAt))
            .map((booking) => ({
              ...expected(booking, owedToOwner(booking)),
              waits_for: waitsFor(world, booking),
            })),
          ...expectedFromActivities(world, person),
        ],
        held_deposits: bookings
          .filter((booking) => isOpen(booking, booking.inside.depositReturnedAt))
          .map((booking) => expected(booking, depositOwedTo(world, booking, person)))
          .filter(({ amount_cents }) => amount_cents > 0),
        transactions: [...movesOf(world, person), ...movesBefore(world, person.id).reverse()].map(
          ({ id, type, amountCents, notes, at }) => ({
            id,
            type,
            amount: amountCents,
            notes,
            createdAt: new Date(at).toISOString(),
          }),
        ),
      } satisfies WalletSummary)
    })
    // No phone wallet takes passes here.
    .post('/wallet/links', (c) => {
      caller(c)
      return c.json({})
    })
