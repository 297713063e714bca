import {
  effectiveLimit,
  monthStart,
  groupOf,
  wellnessKindOf,
  type CompanySpendKind,
  type WellnessKind,
} from '@/rules'

import type { Bought } from '../payments/bill'
import { costOf, spendingOf, spentAt, spentThisMonth } from '../payments/ledger'
import type { World } from '../world'
import type { Company } from './records'
import type { Membership } from './rights'

/** What a company calls it. */
export const spendKind = (bought: Bought): CompanySpendKind =>
  'category' in bought ? groupOf(bought.category) : bought.activity

/** What the company reads in place of what somebody does for their health. */
export const ON_A_PLAN = 'Wellness plan'

/** Which part of a wellness plan covers it, if one does. */
export const wellnessKind = (bought: Bought) =>
  wellnessKindOf(
    'category' in bought ? { category: bought.category } : { adventureKind: bought.activity },
  )

/** What the company paid for this person since the first of the month. */
const spentFor = (
  world: World,
  { company, member }: Membership,
  counts: { fromPlan: boolean; kind?: WellnessKind },
) =>
  spentThisMonth(
    world,
    ({ buyerId, bought, payment }) =>
      buyerId === member.personId &&
      payment.companyId === company.id &&
      (payment.fromPlan ?? false) === counts.fromPlan &&
      (!counts.kind || wellnessKind(bought) === counts.kind),
  )

/** The same for everybody at once, without what their plans pay: by person. */
export function spentByPerson(world: World, company: Company): ReadonlyMap<string, number> {
  const sums = new Map<string, number>()
  const from = monthStart(world.now())
  for (const entry of spendingOf(world)) {
    const { buyerId, payment } = entry
    if (payment.companyId !== company.id || payment.fromPlan || spentAt(entry) < from) continue
    sums.set(buyerId, (sums.get(buyerId) ?? 0) + costOf(entry))
  }
  return sums
}

/** The limits on somebody's work bookings, and how far they are used. */
export function budgetOf(world: World, membership: Membership) {
  const { company, member } = membership
  const monthlyLimitCents = effectiveLimit(member.monthlyLimitCents, company.monthlyLimitCents)
  const spentThisMonthCents = spentFor(world, membership, { fromPlan: false })
  return {
    bookingLimitCents: effectiveLimit(member.bookingLimitCents, company.bookingLimitCents),
    monthlyLimitCents,
    spentThisMonthCents,
    leftThisMonthCents:
      monthlyLimitCents === null ? null : Math.max(0, monthlyLimitCents - spentThisMonthCents),
  }
}

export const planOf = ({ company, member }: Membership) =>
  company.plans.find(({ id }) => id === member.planId)

/** What their plan has for such a thing, if it covers that. */
export const allowanceFor = (world: World, membership: Membership, bought: Bought) =>
  allowancesOf(world, membership).find(({ kind }) => kind === wellnessKind(bought))

/** The wellness allowances of somebody on one of the company's plans. */
export function allowancesOf(world: World, membership: Membership) {
  const allowances = Object.entries(planOf(membership)?.allowances ?? {}) as [
    WellnessKind,
    number,
  ][]
  return allowances.map(([kind, allowanceCents]) => {
    const usedCents = spentFor(world, membership, { fromPlan: true, kind })
    return { kind, allowanceCents, usedCents, leftCents: Math.max(0, allowanceCents - usedCents) }
  })
}
