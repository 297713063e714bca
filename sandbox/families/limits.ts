import { FAMILY_ADULT_GROUPS, FAMILY_TEEN_GROUPS, kes, type FamilyGroup } from '@/rules'

import { choiceIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Limits, Relative } from './records'

/** Whole shillings; null is no limit. */
const limitIn = (shillings: unknown) => {
  if (shillings === null) return null
  const isSound = Number.isInteger(shillings) && Number(shillings) >= 0
  return isSound ? kes(Number(shillings)) : refuse(400, 'FAMILY_LIMIT')
}

/** What a payer has set for somebody. */
export function limitsIn(body: Body, kind: Relative['kind']): Limits {
  const known: readonly FamilyGroup[] = kind === 'teen' ? FAMILY_TEEN_GROUPS : FAMILY_ADULT_GROUPS
  const groups = known.filter((group) => Array.isArray(body.groups) && body.groups.includes(group))
  if (groups.length === 0) refuse(400, 'FAMILY_GROUPS')
  return {
    groups,
    monthlyLimitCents: limitIn(body.monthly_limit_kes),
    bookingLimitCents: limitIn(body.booking_limit_kes),
    overLimit: choiceIn(body, 'over_limit', ['ask', 'refuse']),
  }
}
