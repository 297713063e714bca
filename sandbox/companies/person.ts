import type { CompanyPerson } from '@/core/api/records/companyFigures'

import { isoOrNull } from '../http'
import type { Person, World } from '../world'
import { budgetOf } from './budget'
import { approvalsIn, kindsOf, monthsOf, recentOf, requestsTo, totalsOf } from './figures'
import type { Company, CompanyMember } from './records'
import { spendingBy } from './statement'

/** Somebody in a company, with what they have put on it, for whoever looks after its money. */
export function viewPerson(
  world: World,
  viewer: Person,
  company: Company,
  member: CompanyMember,
): CompanyPerson {
  const { role, department, personId, bookingLimitCents, monthlyLimitCents, invitation } = member
  const isMe = personId === viewer.id
  const budget = budgetOf(world, { company, member })
  const entries = spendingBy(world, company).filter(({ buyerId }) => buyerId === personId)
  return {
    role,
    department,
    isMe,
    bookingLimitCents,
    monthlyLimitCents,
    name: world.people.get(personId ?? '')?.record.full_name ?? invitation?.name ?? null,
    status: personId === null ? 'invited' : 'active',
    joinedAt: isoOrNull(member.joinedAt),
    pausedAt: isoOrNull(member.pausedAt),
    dependantOfId: member.dependantOf ?? null,
    relationship: member.relationship ?? null,
    wellnessPlanId: member.planId,
    effectiveBookingLimitCents: budget.bookingLimitCents,
    effectiveMonthlyLimitCents: budget.monthlyLimitCents,
    spentThisMonthCents: budget.spentThisMonthCents,
    months: monthsOf(world, entries),
    totals: totalsOf(world, entries),
    approvals: approvalsIn(world, personId ? requestsTo(world, company, personId) : []),
    byKind: kindsOf(world, entries),
    recent: recentOf(world, entries, { isOwn: isMe }),
  }
}
