import type { FamilyMembership, OverLimit } from '@/core/api/records/family'
import { amountText, readAmount } from '@/core/format/money'
import type { FamilyGroup } from '@/rules'

/** What somebody may spend, as it is typed. Empty is no limit. */
export type LimitsForm = {
  monthly: string
  perBooking: string
  groups: readonly FamilyGroup[]
  overLimit: OverLimit
}

export const limitsOf = (member: FamilyMembership): LimitsForm => ({
  monthly: amountText(member.monthly_limit_cents),
  perBooking: amountText(member.booking_limit_cents),
  groups: member.groups,
  overLimit: member.over_limit,
})

const inShillings = (typed: string) => {
  const cents = readAmount(typed)
  return cents == null ? null : cents / 100
}

/** As the server takes them: whole shillings, or null for no limit. */
export const limitsBody = ({ monthly, perBooking, groups, overLimit }: LimitsForm) => ({
  monthly_limit_kes: inShillings(monthly),
  booking_limit_kes: inShillings(perBooking),
  groups,
  over_limit: overLimit,
})

/** Why they can’t be sent yet. What is wrong with an amount stands at its field. */
export function missingLimits({ monthly, perBooking, groups }: LimitsForm): string | null {
  if (groups.length === 0) return 'Pick at least one thing they can book.'
  const isUnread = [monthly, perBooking].some((typed) => readAmount(typed) === undefined)
  return isUnread ? 'Check the limits.' : null
}
