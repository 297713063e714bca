import type { CancellationPreview } from '@/core/api/records/booking'
import { cancellationOutcome, POLICY_SUMMARY } from '@/rules'

import { refundCardFees, refundShares } from '../payments/refund'
import { moveMoney } from '../payments/wallet'
import { moveOwnerScore, moveScore } from '../people/scores'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { callOffGame } from '../teams/polls'
import { guestMoneyOf, guestMoneyText } from '../teams/shares'
import { titled } from '../titled'
import type { Person, World } from '../world'
import { paidCents } from './bill'
import { notify, tellBothSides } from './news'
import { hostGets } from './price'
import { sideOf, type Side } from './read'
import type { StoredBooking } from './records'
import { refund, releaseUnpaid } from './release'

/** Who gets what of the money that has arrived, when this side calls it off now. */
function sharesOf(world: World, booking: StoredBooking, by: Side) {
  const { cleaningCents = 0, payments } = booking.inside
  // What a company has back already, it never paid: its rate of the rental, and a part of ZUVO's fee.
  const discountCents = payments.reduce((sum, { discountCents: cents = 0 }) => sum + cents, 0)
  const feeBackCents = payments.reduce((sum, { feeBackCents: cents = 0 }) => sum + cents, 0)
  const outcome = cancellationOutcome({
    by,
    policy: booking.cancellationPolicy ?? 'standard',
    start: new Date(booking.startDatetime),
    now: world.now(),
    baseCents: booking.baseAmount - cleaningCents - (discountCents - feeBackCents),
    cleaningCents,
    feesCents: booking.platformFee + booking.protectionFee - feeBackCents,
    depositCents: booking.depositAmount,
  })
  // What is still to be paid can't come back, nor be kept.
  const renterRefundCents = Math.max(0, outcome.renterRefundCents - (booking.balanceDue ?? 0))
  const restCents =
    paidCents(booking) - discountCents - renterRefundCents - outcome.platformKeepsCents
  return {
    ...outcome,
    renterRefundCents,
    ownerKeepsCents: Math.min(outcome.ownerKeepsCents, restCents),
  }
}

function refuseTooLate(world: World, { status, startDatetime, inside }: StoredBooking, by: Side) {
  if (status !== 'confirmed') refuse(409, 'NOT_CANCELLABLE')
  // Whoever has taken a car over, say, would have their money back and drive on.
  if (by === 'renter' && inside.cameAt) refuse(409, 'ALREADY_IN_USE')
  if (world.now() >= Date.parse(startDatetime)) refuse(409, 'ALREADY_STARTED')
}

const refundTo = (world: World, { inside, renterId }: StoredBooking, cents: number) =>
  refundShares(world, inside.payments, { cents, buyerId: renterId })

/** What cancelling now would mean. */
export function previewCancellation(
  world: World,
  booking: StoredBooking,
  by: Person,
): CancellationPreview {
  const summary = POLICY_SUMMARY[booking.cancellationPolicy ?? 'standard']
  if (booking.status === 'pending_payment') {
    const soFarCents = paidCents(booking)
    return {
      paid: soFarCents > 0,
      renterRefundCents: soFarCents,
      refundTo: refundTo(world, booking, soFarCents),
      refundPercent: 100,
      depositCents: 0,
      feesKeptCents: 0,
      lateCancellation: false,
      summary,
    }
  }
  const side = sideOf(booking, by)
  refuseTooLate(world, booking, side)
  const shares = sharesOf(world, booking, side)
  return {
    paid: true,
    renterRefundCents: shares.renterRefundCents,
    refundTo: refundTo(world, booking, shares.renterRefundCents),
    playersGetBackCents: guestMoneyOf(world, booking).get(by.id) ?? 0,
    refundPercent: shares.refundPercent,
    depositCents: booking.depositAmount,
    feesKeptCents: shares.platformKeepsCents,
    lateCancellation: shares.lateCancellation,
    summary,
  }
}

export function cancel(sandbox: Sandbox, booking: StoredBooking, by: Person) {
  const side = sideOf(booking, by)
  if (booking.status === 'pending_payment') {
    return releaseUnpaid(sandbox, booking, `cancelled_${side}`)
  }
  refuseTooLate(sandbox.world, booking, side)
  const shares = sharesOf(sandbox.world, booking, side)
  callOff(sandbox, booking, side, shares)
  if (side === 'owner') moveOwnerScore(sandbox.world, booking.ownerId, 'ownerCancellation')
  else if (shares.lateCancellation) {
    moveScore(sandbox.world, booking.renterId, 'cancellationUnder24h')
  }
  tellOthers(sandbox, booking, { by, side })
}

/** The other side, and whoever has money of the players: it goes back out of their wallet. */
function tellOthers(
  sandbox: Sandbox,
  booking: StoredBooking,
  { by, side }: { by: Person; side: Side },
) {
  const { renterId, ownerId, listing, startDatetime } = booking
  const guestMoney = guestMoneyOf(sandbox.world, booking)
  const others = new Set([side === 'renter' ? ownerId : renterId, ...guestMoney.keys()])
  others.delete(by.id)
  for (const personId of others) {
    const cents = guestMoney.get(personId)
    notify(sandbox, personId, booking, {
      title: 'Booking cancelled',
      ...(cents && { body: `${titled(listing?.title, startDatetime)}. ${guestMoneyText(cents)}` }),
      // Another one than the renter has no part in the booking itself.
      ...(personId !== renterId && personId !== ownerId && { route: '/wallet' }),
    })
  }
}

/** The host should have come to the renter, and didn't: all money goes back. */
export function callOffForHost(sandbox: Sandbox, booking: StoredBooking) {
  callOff(sandbox, booking, 'owner', sharesOf(sandbox.world, booking, 'owner'))
  moveOwnerScore(sandbox.world, booking.ownerId, 'ownerCancellation')
  notify(sandbox, booking.renterId, booking, {
    title: 'Your provider didn’t come',
    body: 'You have everything back.',
  })
  notify(sandbox, booking.ownerId, booking, {
    title: 'Your visit is called off',
    body: `${booking.serviceName}: “I’ve arrived” wasn’t pressed in time, so you aren’t paid.`,
  })
}

/** Ends a paid booking that won't take place, and gives everybody their share. */
export function callOff(
  sandbox: Sandbox,
  booking: StoredBooking,
  by: Side,
  shares: { renterRefundCents: number; ownerKeepsCents: number },
) {
  const { bookingRef, ownerId, inside } = booking
  booking.status = `cancelled_${by}`
  inside.endedAt = sandbox.world.now()
  booking.ownerPayout = hostGets(booking, shares.ownerKeepsCents)
  inside.paidOutCents = booking.ownerPayout
  refund(sandbox, booking, {
    cents: shares.renterRefundCents,
    type: 'cancellation_refund',
    notes: `${bookingRef} cancelled`,
  })
  if (by === 'owner') refundCardFees(sandbox, inside.payments, bookingRef)
  moveMoney(sandbox, ownerId, {
    type: 'owner_earning',
    amountCents: booking.ownerPayout,
    notes: `${bookingRef} cancelled late`,
  })
  callOffGame(sandbox, booking)
  tellBothSides(sandbox, booking)
}
