import { approvalReason } from '@/entities/payment/approval'
import type { Payers } from '@/entities/payment/usePayers'

/** What becomes of an amount over somebody's wellness allowance. */
export type WhenOver = 'copay' | 'approval'

type Chosen = Pick<Payers, 'company' | 'cover' | 'asWork'>

/**
 * Whether a booking is more than a company's budget for this person allows, and what then. What is
 * paid in two parts counts whole, and isn't shared between the two.
 */
export function overBudget(
  payers: Chosen,
  amountCents: number | undefined,
  whenOver: WhenOver,
  laterCents = 0,
) {
  const { company, cover } = payers
  const cents = (amountCents ?? 0) + laterCents
  const limits = [company?.bookingLimitCents, company?.leftThisMonthCents]
  const isOver = cover
    ? cents > cover.leftCents
    : limits.some((limit) => typeof limit === 'number' && cents > limit)

  const reason = !isOver ? approvalReason(payers, cents) : cover ? 'allowance' : 'limit'
  const canShare = isOver && cover && cover.leftCents > 0 && laterCents === 0
  const coPayCents = canShare ? cents - cover.leftCents : null
  return {
    isOver,
    /** Why somebody in the company has to say yes first. */
    reason,
    /** What the person could pay themselves, so that nobody has to. */
    coPayCents,
    paysTheRest: coPayCents !== null && whenOver === 'copay',
  }
}

export type OverBudget = ReturnType<typeof overBudget>
