import type { CompanyAccount } from '@/core/api/records/company'
import type { WellnessReport } from '@/core/api/records/companyFigures'
import {
  kes,
  WELLNESS_FEE_DEFAULT_KES,
  WELLNESS_REPORT_MIN_PEOPLE,
  wellnessPilotEnd,
  type WellnessKind,
} from '@/rules'

import { iso } from '../http'
import { tellApps } from '../notifications/push'
import { costOf, spentAt, type Entry } from '../payments/ledger'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { planOf, wellnessKind } from './budget'
import { monthNow } from './figures'
import type { Company } from './records'
import { monthStartOf, spendingBy, sumsBy } from './statement'
import { payIntoCompany } from './wallet'

const enrolledIn = ({ members }: Company) =>
  members.filter(({ personId, planId }) => personId !== null && planId !== null)

const sum = (cents: readonly number[]) => cents.reduce((total, one) => total + one, 0)
const percent = (part: number, whole: number) =>
  whole === 0 ? 0 : Math.round((part / whole) * 100)

const peopleIn = (entries: readonly Entry[]) => new Set(entries.map(({ buyerId }) => buyerId))

/** What the plans have done this month. Nobody can be told from it. */
export function reportOf(world: World, company: Company): WellnessReport {
  const month = monthNow(world)
  const entries = spendingBy(world, company).filter(
    (entry) => entry.payment.fromPlan && spentAt(entry) >= monthStartOf(month) && costOf(entry) > 0,
  )
  const members = enrolledIn(company)
  const allowanceCents = sum(
    members.flatMap((member) => Object.values(planOf({ company, member })?.allowances ?? {})),
  )
  const users = peopleIn(entries)
  // Somebody may have used their plan and left since.
  const enrolled = new Set([...members.map(({ personId }) => personId), ...users]).size
  const spendCents = sum(entries.map(costOf))
  return {
    month,
    spendCents,
    allowanceCents,
    enrolled,
    usedPct: percent(spendCents, allowanceCents),
    participationPct: percent(users.size, enrolled),
    active: users.size,
    costPerActiveCents: Math.round(spendCents / Math.max(1, users.size)),
    byKind: sumsBy(entries, ({ bought }) => wellnessKind(bought) ?? '', costOf).map(
      ({ name, netCents }) => {
        const people = peopleIn(entries.filter(({ bought }) => wellnessKind(bought) === name)).size
        const isTold = people >= WELLNESS_REPORT_MIN_PEOPLE
        return { kind: name as WellnessKind, cents: netCents, people: isTold ? people : null }
      },
    ),
    minPeople: WELLNESS_REPORT_MIN_PEOPLE,
  }
}

/** Puts all on one plan, also those who are still to join. */
export function giveEveryone(sandbox: Sandbox, company: Company, planId: string) {
  if (!company.plans.some(({ id }) => id === planId)) refuse(404, 'PLAN_NOT_FOUND')
  for (const member of company.members) {
    member.planId = planId
    if (member.personId) tellApps(sandbox, member.personId, `/company/${company.id}`)
  }
}

// What ZUVO takes for the plans

const PER_PERSON_CENTS = kes(WELLNESS_FEE_DEFAULT_KES)

export function feeOf(world: World, company: Company): CompanyAccount['wellnessFee'] {
  const { plans, plansSince, wellnessFees } = company
  if (plans.length === 0) return null
  const pilotEndsAt = wellnessPilotEnd(plansSince ?? world.now())
  const fee = wellnessFees.find(({ month }) => month === monthNow(world))
  return {
    perPersonCents: PER_PERSON_CENTS,
    inPilot: world.now() < pilotEndsAt,
    pilotEndsAt: iso(pilotEndsAt),
    thisMonth: fee ? { amountCents: fee.amountCents, paid: fee.paid } : null,
  }
}

/** Charges each month once, as soon as the wallet has the money. */
export function chargeForPlans({ world }: Sandbox) {
  for (const company of world.companies.values()) {
    if (company.status !== 'active') continue
    const fee = feeOf(world, company)
    const people = enrolledIn(company).length
    if (fee && !fee.inPilot && !fee.thisMonth && people > 0) {
      const amountCents = people * PER_PERSON_CENTS
      company.wellnessFees.push({ month: monthNow(world), amountCents, paid: false })
    }
    for (const owed of company.wellnessFees) {
      if (owed.paid || company.walletCents < owed.amountCents) continue
      owed.paid = true
      payIntoCompany(world, company.id, {
        type: 'adjustment',
        amountCents: -owed.amountCents,
        notes: `Wellness plans, ${owed.month}`,
      })
    }
  }
}
