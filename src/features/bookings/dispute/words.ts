/*
 * Holds the words, icons and colours with which disputes are shown. The list of kinds feeds both
 * the report form, which filters it by side and category, and the label lookup, so a kind is named
 * in one place.
 */
import type { DisputeMessage, DisputeStatus } from '@/core/api/records/dispute'
import { colors } from '@/core/ui/theme'
import { statusFor, wordsFor } from '@/core/wordsFor'
import type { DisputeDecision, DisputeType } from '@/rules'

/**
 * The form reads the two flags: asks decides whether an amount is wanted, and rentersOnly hides a
 * kind from the host.
 */
type TypeWords = {
  value: DisputeType
  label: string
  icon: string
  /** Whether it is about an amount. */
  asks: boolean
  /** Only the renter can report it. */
  rentersOnly?: boolean
}

/**
 * The form offers the kinds in this order.
 */
export const TYPE_WORDS: readonly TypeWords[] = [
  { value: 'damage', label: 'Damage', icon: '🔧', asks: true },
  { value: 'missing_item', label: 'Item missing', icon: '❌', asks: true },
  { value: 'not_as_described', label: 'Not as described', icon: '📋', asks: true },
  {
    value: 'owner_no_show',
    label: "Owner didn't show",
    icon: '🚫',
    asks: true,
    rentersOnly: true,
  },
  { value: 'payment_dispute', label: 'Payment problem', icon: '💰', asks: true },
  { value: 'safety_concern', label: 'Safety concern', icon: '⚠️', asks: false },
  { value: 'other', label: 'Other', icon: '💬', asks: false },
]

/**
 * Built from the list above. The cast hides gaps from the type checker, so a new DisputeType has
 * to be added to TYPE_WORDS by hand.
 */
export const disputeTypeLabel = wordsFor(
  Object.fromEntries(TYPE_WORDS.map(({ value, label }) => [value, label])) as Record<
    DisputeType,
    string
  >,
  (key) => key,
)

/**
 * Amber marks the two stages that wait for somebody to act, and green the end.
 */
export const disputeStatus = statusFor<DisputeStatus>({
  submitted: { label: 'SUBMITTED', color: colors.amber },
  under_review: { label: 'UNDER REVIEW', color: colors.info },
  escalated_to_insurer: { label: 'WITH INSURER', color: colors.amber },
  resolved: { label: 'RESOLVED', color: colors.good },
})

export const decisionLabel = wordsFor<DisputeDecision, string>(
  {
    renter_wins: 'Decided in favour of the renter',
    owner_wins: 'Decided in favour of the owner',
    split: 'Split decision',
    no_fault: 'No fault found',
    escalated_insurer: 'Escalated to the insurer',
  },
  (key) => key,
)

/**
 * The record type demands a label for each role, so a role added to the messages fails to compile
 * until it is named here.
 */
export const AUTHOR_ROLE_LABEL: Record<DisputeMessage['role'], string> = {
  renter: 'Renter',
  owner: 'Owner',
  ops: 'ZUVO Support',
  system: 'ZUVO',
}
