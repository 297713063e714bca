import type { CompanyAccount, MyCompany } from '@/core/api/records/company'
import { effectiveLimit, wellnessKindOf, type WellnessKind } from '@/rules'

import type { Bought } from '../payments/bill'
import { spentThisMonth } from '../payments/ledger'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { Company, CompanyMember } from './records'

export type Membership = { company: Company; member: CompanyMember }

export const membershipsOf = (world: World, { id }: Person): Membership[] =>
  [...world.companies.values()].flatMap((company) =>
    company.members
      .filter(({ personId }) => personId === id)
      .map((member) => ({ company, member })),
  )

export const membershipIn = (world: World, person: Person, companyId: string): Membership =>
  membershipsOf(world, person).find(({ company }) => company.id === companyId) ??
  refuse(404, 'COMPANY_NOT_FOUND')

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

/** The wellness allowances of somebody on the company's plan. */
export function allowancesOf(world: World, membership: Membership) {
  const { company, member } = membership
  if (!company.plan || !member.onPlan) return []
  const allowances = Object.entries(company.plan.allowances) as [WellnessKind, number][]
  return allowances.map(([kind, allowanceCents]) => {
    const usedCents = spentFor(world, membership, { fromPlan: true, kind })
    return { kind, allowanceCents, usedCents, leftCents: Math.max(0, allowanceCents - usedCents) }
  })
}

export function ownMembership(world: World, membership: Membership): MyCompany {
  const { company, member } = membership
  const kinds = allowancesOf(world, membership)
  return {
    memberId: member.id,
    company: {
      id: company.id,
      name: company.name,
      status: 'active',
      ...(member.role !== 'booker' && { walletBalanceCents: company.walletCents }),
    },
    status: 'active',
    role: member.role,
    canPay: true,
    isDependant: false,
    paused: false,
    allowedKinds: company.allowedKinds,
    ...budgetOf(world, membership),
    approvalOverCents: company.approvalOverCents,
    costCentres: company.costCentres,
    wellness: company.plan && kinds.length > 0 ? { planName: company.plan.name, kinds } : null,
    approvalsWaiting: [...world.requests.values()].filter(
      ({ status, approverIds }) => status === 'waiting' && approverIds.includes(member.personId),
    ).length,
  }
}

export const accountFor = ({ company, member }: Membership): CompanyAccount => ({
  id: company.id,
  name: company.name,
  ref: company.ref,
  handle: company.handle,
  status: 'active',
  reviewNote: null,
  myRole: member.role,
  ...(member.role !== 'booker' && {
    walletBalanceCents: company.walletCents,
    transactions: company.transactions,
  }),
  defaultBookingLimitCents: company.bookingLimitCents,
  defaultMonthlyLimitCents: company.monthlyLimitCents,
  approvalOverCents: company.approvalOverCents,
  costCentres: company.costCentres,
  billingEmail: company.billingEmail,
  allowedKinds: company.allowedKinds,
})
