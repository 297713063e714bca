import type { MyCompanyRequest } from '@/core/api/records/company'
import type { CompanyInsights, MyCompanyUse } from '@/core/api/records/companyFigures'
import { DAY_MS, eatDateOf, projectedTopUpCents, projectMonthSpend } from '@/rules'

import { iso } from '../http'
import { termsForOthers } from '../payments/bill'
import { countIn, type Entry } from '../payments/ledger'
import type { PaymentRequest } from '../payments/records'
import type { World } from '../world'
import { viewRequest } from './approvals'
import { budgetOf } from './budget'
import {
  approvalsIn,
  bookedCents,
  kindsOf,
  lately,
  monthNow,
  monthsOf,
  recentOf,
  requestsTo,
  totalsOf,
} from './figures'
import type { Company } from './records'
import type { Membership } from './rights'
import { monthStartOf, nameOf, spendingBy, sumsBy } from './statement'

function today(world: World) {
  const month = monthNow(world)
  return {
    day: Number(eatDateOf(world.now()).slice(8)),
    daysInMonth: (monthStartOf(month, 1) - monthStartOf(month)) / DAY_MS,
  }
}

function project(world: World, months: CompanyInsights['months']) {
  const cents = months.map(({ spentCents }) => spentCents)
  return projectMonthSpend({
    ...today(world),
    spentCents: cents.at(-1) ?? 0,
    pastMonthsCents: cents.slice(0, -1),
  })
}

function projectionOf(world: World, { walletCents }: Company, months: CompanyInsights['months']) {
  const { projectedCents, averageCents, remainingCents } = project(world, months)
  if (projectedCents === 0) return null
  // What is spent already has left the wallet.
  const topUpCents = projectedTopUpCents(remainingCents, walletCents)
  return { projectedCents, averageCents, ...today(world), topUpCents }
}

/** Who has booked how much lately, also of those who have left since. */
const peopleIn = (world: World, { members }: Company, latest: readonly Entry[]) =>
  sumsBy(latest, ({ buyerId }) => buyerId, bookedCents).flatMap(({ name: id, netCents: cents }) => {
    const theirs = latest.filter(({ buyerId }) => buyerId === id)
    const [one] = theirs
    const member = members.find(({ personId }) => personId === id)
    return one
      ? {
          memberId: member?.id ?? null,
          name: nameOf(world, one),
          count: countIn(theirs),
          department: member?.department ?? null,
          cents,
        }
      : []
  })

export function insightsOf(world: World, company: Company): CompanyInsights {
  const entries = spendingBy(world, company)
  const latest = lately(world, entries)
  const months = monthsOf(world, entries)
  const totals = totalsOf(world, entries)
  const people = peopleIn(world, company, latest)
  const joined = company.members.filter(({ personId }) => personId !== null)
  return {
    months,
    projection: projectionOf(world, company, months),
    totals: {
      ...totals,
      avgBookingCents: Math.round(totals.spent90dCents / Math.max(1, totals.bookings90d)),
      bookers90d: people.length,
      members: joined.length,
      paused: joined.filter(({ pausedAt }) => pausedAt !== null).length,
      invited: company.members.length - joined.length,
    },
    approvals: approvalsIn(world, requestsTo(world, company)),
    people,
    byKind: kindsOf(world, entries),
    byDepartment: sumsBy(
      people,
      ({ department }) => department ?? 'No department',
      ({ cents }) => cents,
    ).map(({ name, netCents }) => ({ department: name, cents: netCents })),
    recent: recentOf(world, entries),
  }
}

const ownRequest = (request: PaymentRequest): MyCompanyRequest => {
  const { title, startsAt } = termsForOthers(request.bill)
  return {
    ...viewRequest(request),
    bookingId: request.bill.id,
    listing: title,
    start: iso(startsAt),
  }
}

/** What somebody has put on the company themselves. Its limit counts work only, without their plan. */
export function ownUse(world: World, membership: Membership): MyCompanyUse {
  const { company, member } = membership
  const { monthlyLimitCents, spentThisMonthCents } = budgetOf(world, membership)
  const entries = spendingBy(world, company).filter(({ buyerId }) => buyerId === member.personId)
  const months = monthsOf(world, entries)
  const used = months.map(({ spentCents }) => spentCents).filter((cents) => cents > 0)
  const { paceCents } = projectMonthSpend({
    ...today(world),
    spentCents: spentThisMonthCents,
    pastMonthsCents: [],
  })
  return {
    monthlyLimitCents,
    spentThisMonthCents,
    pace: { projectedCents: paceCents, ...today(world) },
    months,
    totals: {
      ...totalsOf(world, entries),
      avgMonthCents: Math.round(
        used.reduce((sum, cents) => sum + cents, 0) / Math.max(1, used.length),
      ),
    },
    byKind: kindsOf(world, entries),
    requests: requestsTo(world, company, member.personId ?? '')
      .slice(0, 5)
      .map(ownRequest),
    recent: recentOf(world, entries, { isOwn: true }),
  }
}
