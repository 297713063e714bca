import type { CancellationPreview } from '@/core/api/records/booking'
import {
  applyScoreChange,
  bandForScore,
  cancellationOutcome,
  ownerFeeFor,
  POLICY_SUMMARY,
  SCORE_EVENTS,
} from '@/rules'

import { refundCardFees, refundShares } from '../payments/refund'
import { moveMoney } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { paidCents } from './bill'
import { notify, tellBothSides } from './news'
import type { StoredBooking } from './records'
import { refund, releaseUnpaid } from './release'

const sideOf = ({ renterId }: StoredBooking, { id }: Person) =>
  renterId === id ? ('renter' as const) : ('owner' as const)

function outcomeOf(world: World, booking: StoredBooking, by: Person) {
  if (booking.status !== 'confirmed') refuse(409, 'NOT_CANCELLABLE')
  if (world.now() >= Date.parse(booking.startDatetime)) refuse(409, 'ALREADY_STARTED')
  const { cleaningCents = 0 } = booking.inside
  return cancellationOutcome({
    by: sideOf(booking, by),
    policy: booking.cancellationPolicy ?? 'standard',
    start: new Date(booking.startDatetime),
    now: world.now(),
    baseCents: booking.baseAmount - cleaningCents,
    cleaningCents,
    feesCents: booking.platformFee + booking.protectionFee,
    depositCents: booking.depositAmount,
  })
}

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
  const outcome = outcomeOf(world, booking, by)
  return {
    paid: true,
    renterRefundCents: outcome.renterRefundCents,
    refundTo: refundTo(world, booking, outcome.renterRefundCents),
    refundPercent: outcome.refundPercent,
    depositCents: booking.depositAmount,
    feesKeptCents: outcome.platformKeepsCents,
    lateCancellation: outcome.lateCancellation,
    summary,
  }
}

const refundTo = (world: World, { inside, renterId }: StoredBooking, cents: number) =>
  refundShares(world, inside.payments, { cents, buyerId: renterId })

export function cancel(sandbox: Sandbox, booking: StoredBooking, by: Person) {
  const side = sideOf(booking, by)
  const status = side === 'renter' ? 'cancelled_renter' : 'cancelled_owner'
  if (booking.status === 'pending_payment') return releaseUnpaid(sandbox, booking, status)

  const outcome = outcomeOf(sandbox.world, booking, by)
  booking.status = status
  booking.ownerPayout = outcome.ownerKeepsCents - ownerFeeFor(outcome.ownerKeepsCents)
  refund(sandbox, booking, {
    cents: outcome.renterRefundCents,
    type: 'cancellation_refund',
    notes: `${booking.bookingRef} cancelled`,
  })
  if (side === 'owner') refundCardFees(sandbox, booking.inside.payments, booking.bookingRef)
  moveMoney(sandbox, booking.ownerId, {
    type: 'owner_earning',
    amountCents: booking.ownerPayout,
    notes: `${booking.bookingRef} cancelled late`,
  })
  if (outcome.lateCancellation) lowerScore(by)

  tellBothSides(sandbox, booking)
  notify(sandbox, side === 'renter' ? booking.ownerId : booking.renterId, booking, {
    title: 'Booking cancelled',
    body: booking.listing?.title,
  })
}

function lowerScore({ record }: Person) {
  if (record.zuvo_score === undefined) return
  record.zuvo_score = applyScoreChange(record.zuvo_score, SCORE_EVENTS.cancellationUnder24h.points)
  record.score_band = bandForScore(record.zuvo_score)
}
