import type { CompanyAccount, MyCompany } from '@/core/api/records/company'
import { effectiveLimit, familyMonthStart, wellnessKindOf, type WellnessKind } from '@/rules'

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

/** What the company paid for this person since the first of the month. */
function spentThisMonth(
  world: World,
  { company, member }: Membership,
  counts: { fromPlan: boolean; kind?: WellnessKind },
): number {
  const monthStart = familyMonthStart(world.now())
  return [...world.bookings.values()]
    .filter(
      ({ renterId, status, listing }) =>
        renterId === member.personId &&
        !status.startsWith('cancelled') &&
        (!counts.kind || wellnessKindOf({ category: listing?.category }) === counts.kind),
    )
    .flatMap(({ inside }) => inside.payments)
    .filter(
      ({ at, companyId, fromPlan = false }) =>
        at >= monthStart && companyId === company.id && fromPlan === counts.fromPlan,
    )
    .reduce((sum, { amountCents }) => sum + amountCents, 0)
}

/** The limits on somebody's work bookings, and how far they are used. */
export function budgetOf(world: World, membership: Membership) {
  const { company, member } = membership
  const monthlyLimitCents = effectiveLimit(member.monthlyLimitCents, company.monthlyLimitCents)
  const spentThisMonthCents = spentThisMonth(world, membership, { fromPlan: false })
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
    const usedCents = spentThisMonth(world, membership, { fromPlan: true, kind })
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
