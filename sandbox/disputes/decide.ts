import {
  DISPUTE_DECISIONS,
  DISPUTE_TEXT_MIN,
  overtimeEarned,
  settleDispute,
  SettlementError,
  type DisputeDecision,
} from '@/rules'

import { notify, tellBothSides } from '../bookings/news'
import { isCalledOff } from '../bookings/outcome'
import { owedToOwner, payOwner, refund, rentalPaid } from '../bookings/release'
import { choiceIn, countIn, textIn, type Body } from '../http'
import { moveMoney } from '../payments/wallet'
import { moveOwnerScore, moveScore } from '../people/scores'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { guestMoneyOf, guestMoneyText, lowerShares } from '../teams/shares'
import { titled } from '../titled'
import { bookingOf, type StoredDispute } from './disputes'

/** Ends a dispute, and moves all the money that was frozen. Only an insurer's takes longer. */
export function decide(sandbox: Sandbox, dispute: StoredDispute, body: Body) {
  if (dispute.status === 'resolved') refuse(409, 'DISPUTE_CLOSED')
  const decision = choiceIn(body, 'decision', DISPUTE_DECISIONS)
  const notes = textIn(body, 'notes').trim()
  if (notes.length < DISPUTE_TEXT_MIN) refuse(400, 'VALIDATION_FAILED', { field: 'notes' })
  const booking = bookingOf(sandbox.world, dispute)

  if (decision === 'escalated_insurer') {
    Object.assign(dispute, { status: 'escalated_to_insurer', decision, decisionNotes: notes })
  } else {
    const money = settle(sandbox, dispute, {
      decision,
      refundCents: countIn(body, 'renter_refund_cents', [0, Number.MAX_SAFE_INTEGER]),
      compensationCents: countIn(body, 'owner_compensation_cents', [0, Number.MAX_SAFE_INTEGER]),
    })
    Object.assign(dispute, { status: 'resolved', decision, decisionNotes: notes, ...money })
  }
  tellBothSides(sandbox, booking)
  tellOfDecision(sandbox, dispute, notes)
}

/** Both sides, and whoever has money of the players, which goes back with all of the rental. */
function tellOfDecision(sandbox: Sandbox, dispute: StoredDispute, notes: string) {
  const booking = bookingOf(sandbox.world, dispute)
  const { renterId, ownerId, listing, startDatetime } = booking
  const guestMoney = new Map(isCalledOff(booking) ? guestMoneyOf(sandbox.world, booking) : [])
  const title = dispute.status === 'resolved' ? 'Dispute decided' : 'Dispute sent to the insurer'
  for (const personId of [renterId, ownerId]) {
    const cents = guestMoney.get(personId)
    guestMoney.delete(personId)
    notify(sandbox, personId, booking, {
      title,
      body: cents ? `${guestMoneyText(cents)} ${notes}` : notes,
      route: `/dispute/${dispute.id}`,
    })
  }
  // The dispute itself is no business of others.
  for (const [personId, cents] of guestMoney) {
    notify(sandbox, personId, booking, {
      title: 'The pitch was refunded',
      body: `${titled(listing?.title, startDatetime)}. ${guestMoneyText(cents)}`,
      route: '/wallet',
    })
  }
}

type Verdict = { decision: DisputeDecision; refundCents: number; compensationCents: number }

function settle(
  sandbox: Sandbox,
  dispute: StoredDispute,
  { decision, refundCents, compensationCents }: Verdict,
) {
  const booking = bookingOf(sandbox.world, dispute)
  const { totalCharged, depositAmount, bookingRef } = booking
  // The owner has earned that already, whoever is right.
  const overtimeCents = overtimeEarned(booking)
  const money = settled(() =>
    settleDispute({
      decision,
      rentalPaidCents: totalCharged - depositAmount,
      renterRefundCents: refundCents,
      // The host of a long stay has had a part of it already.
      ownerPayoutCents: owedToOwner(booking) - overtimeCents,
      ownerCompensationCents: compensationCents,
      depositCents: depositAmount - (booking.overtimeFromDeposit ?? 0),
    }),
  )
  const backCents = Math.min(money.renterRefundCents, rentalPaid(booking))
  const notes = `${dispute.disputeRef} about ${bookingRef}`
  payOwner(sandbox, booking, money.ownerRentalCents + overtimeCents)
  booking.ownerPayout = booking.inside.paidOutCents
  moveMoney(sandbox, booking.ownerId, {
    type: 'dispute_compensation',
    amountCents: money.ownerCompensationCents,
    notes,
  })
  // First the deposit: then what is left of each payment is their part of the rental.
  refund(sandbox, booking, {
    cents: money.depositReturnedCents,
    type: 'deposit_refund',
    notes: bookingRef,
  })
  refund(sandbox, booking, { cents: backCents, type: 'dispute_refund', notes })
  booking.status = refundCents > 0 ? 'refunded' : 'completed'
  booking.fundsReleasedAt = new Date(sandbox.world.now()).toISOString()
  booking.inside.depositReturnedAt = booking.fundsReleasedAt
  booking.inside.isSettled = true
  booking.inside.rentalBackCents = refundCents
  lowerShares(sandbox, booking)
  if (decision === 'owner_wins') moveScore(sandbox.world, booking.renterId, 'lostDisputeRenter')
  if (decision === 'renter_wins') {
    moveOwnerScore(sandbox.world, booking.ownerId, 'lostDisputeOwner')
  }
  return {
    renterRefund: backCents,
    ownerPayment: money.ownerCompensationCents,
    depositUsed: money.depositUsedCents,
    poolCost: money.poolCostCents,
  }
}

/** Amounts that don't fit the decision are refused by their own code. */
function settled<Money>(work: () => Money): Money {
  try {
    return work()
  } catch (error) {
    if (error instanceof SettlementError) return refuse(400, error.message)
    throw error
  }
}
