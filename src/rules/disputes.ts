/**
 * When a booking goes wrong: who decides a claim, how fast, and who pays. Compensation comes from
 * the renter's deposit first, then from the insurer, then from the protection pool.
 */
import { assertCents, kes } from './money'

/** How soon operations decide, counted longer while the dispute waits for repair quotes. */
export const DISPUTE_SLA_HOURS = 48
export const DISPUTE_SLA_HOURS_AWAITING_QUOTES = 72

/** The most that the protection pool pays on one dispute, in cents. */
export const POOL_CLAIM_LIMIT = kes(30_000)

export const DISPUTE_TYPES = [
  'damage',
  'missing_item',
  'not_as_described',
  'owner_no_show',
  'payment_dispute',
  'safety_concern',
  'other',
] as const
export type DisputeType = (typeof DISPUTE_TYPES)[number]

/** Characters that a report takes at least, and the reasons of a decision. */
export const DISPUTE_TEXT_MIN = 10

/** A refund of all that was paid for the time itself: the booking counts as called off then. */
export const isWholeRental = (
  refundCents: number,
  { totalCharged, depositAmount }: { totalCharged: number; depositAmount: number },
): boolean => refundCents >= totalCharged - depositAmount

// Where a claim goes

export function routeDispute(claimedCents: number) {
  assertCents(claimedCents, 'claimedCents')
  if (claimedCents <= kes(3_000)) return 'micro'
  if (claimedCents <= POOL_CLAIM_LIMIT) return 'small_pool'
  if (claimedCents <= kes(100_000)) return 'medium_insurer'
  if (claimedCents <= kes(200_000)) return 'large_insurer'
  return 'total_loss'
}

/** At KES 3,000 exactly the claim is still "micro", but no longer for junior staff to approve. */
export function claimApprover(claimedCents: number) {
  assertCents(claimedCents, 'claimedCents')
  if (claimedCents < kes(3_000)) return 'junior_ops'
  if (claimedCents <= kes(10_000)) return 'ops_lead'
  if (claimedCents <= POOL_CLAIM_LIMIT) return 'founder'
  return 'insurer'
}

export function disputePriority(type: DisputeType, claimedCents: number) {
  if (type === 'safety_concern') return 'critical'
  if (claimedCents > kes(10_000)) return 'high'
  return claimedCents >= kes(3_000) ? 'medium' : 'low'
}

// Who pays what

export const DISPUTE_DECISIONS = [
  'renter_wins',
  'owner_wins',
  'split',
  'no_fault',
  'escalated_insurer',
] as const
export type DisputeDecision = (typeof DISPUTE_DECISIONS)[number]

export type SettlementCode =
  | 'REFUND_EXCEEDS_PAID'
  | 'PAYOUT_EXCEEDS_PAID'
  | 'RENTER_WINS_NO_COMPENSATION'
  | 'OWNER_WINS_NO_REFUND'
  | 'NO_FAULT_NO_TRANSFERS'
  | 'ESCALATE_TO_INSURER'

/** The decision and its amounts don't fit together; the message is the code. */
export class SettlementError extends Error {
  constructor(code: SettlementCode) {
    super(code)
    this.name = 'SettlementError'
  }
}

export type DisputeAmounts = {
  decision: DisputeDecision
  /** What the renter paid for the rental. */
  rentalPaidCents: number
  renterRefundCents: number
  /** The owner's share of the rental. */
  ownerPayoutCents: number
  ownerCompensationCents: number
  depositCents: number
  /** The part of any compensation that the owner bears. */
  ownerExcessCents?: number
  insurerCoverCents?: number
}

/**
 * An owner compensated with KES 50,000 who bears an excess of 5,000 gets 45,000: 20,000 from a
 * deposit of that size and, without an insurer, 25,000 from the pool.
 */
export function settleDispute({
  decision,
  rentalPaidCents,
  renterRefundCents,
  ownerPayoutCents,
  ownerCompensationCents,
  depositCents,
  ownerExcessCents = 0,
  insurerCoverCents = 0,
}: DisputeAmounts) {
  const amounts = {
    rentalPaidCents,
    renterRefundCents,
    ownerPayoutCents,
    ownerCompensationCents,
    depositCents,
    ownerExcessCents,
    insurerCoverCents,
  }
  for (const [field, cents] of Object.entries(amounts)) assertCents(cents, field)

  if (renterRefundCents > rentalPaidCents) throw new SettlementError('REFUND_EXCEEDS_PAID')
  if (ownerPayoutCents > rentalPaidCents) throw new SettlementError('PAYOUT_EXCEEDS_PAID')
  if (decision === 'renter_wins' && ownerCompensationCents > 0) {
    throw new SettlementError('RENTER_WINS_NO_COMPENSATION')
  }
  if (decision === 'owner_wins' && renterRefundCents > 0) {
    throw new SettlementError('OWNER_WINS_NO_REFUND')
  }
  if (decision === 'no_fault' && renterRefundCents + ownerCompensationCents > 0) {
    throw new SettlementError('NO_FAULT_NO_TRANSFERS')
  }

  const ownerBearsCents = Math.min(ownerExcessCents, ownerCompensationCents)
  const compensationCents = ownerCompensationCents - ownerBearsCents

  const depositUsedCents = Math.min(depositCents, compensationCents)
  const insurerCostCents = Math.min(insurerCoverCents, compensationCents - depositUsedCents)
  const poolCostCents = compensationCents - depositUsedCents - insurerCostCents
  if (poolCostCents > POOL_CLAIM_LIMIT) throw new SettlementError('ESCALATE_TO_INSURER')

  // A refund comes out of the owner's share; what that can't cover, the platform pays.
  const ownerRentalCents = Math.max(0, ownerPayoutCents - renterRefundCents)
  const platformAbsorbsCents = Math.max(0, renterRefundCents - ownerPayoutCents)
  const depositReturnedCents = depositCents - depositUsedCents

  return {
    ownerRentalCents,
    ownerCompensationCents: compensationCents,
    ownerBearsCents,
    renterRefundCents,
    depositUsedCents,
    depositReturnedCents,
    poolCostCents,
    insurerCostCents,
    platformAbsorbsCents,
    ownerTotalCents: ownerRentalCents + compensationCents,
    renterTotalCents: renterRefundCents + depositReturnedCents,
  }
}
