import type { CompanyAccount, CompanyMember, MyCompany } from '@/core/api/records/company'

import { isoOrNull } from '../http'
import { CARD_FEE_BPS } from '../payments/attempts'
import { waitingFor } from '../payments/requests'
import type { Person, World } from '../world'
import { allowancesOf, budgetOf, planOf, spentByPerson } from './budget'
import { creditLeft, owedOnAccount } from './credit'
import type { Company, CompanyMember as StoredMember, StoredPlan } from './records'
import { familyOf } from './relatives'
import { invitationsTo, maySpend, membershipsOf, roleMay, type Membership } from './rights'
import { feeOf } from './wellness'

/** Somebody’s own place in a company, or the one that they are invited to. */
export function ownMembership(world: World, membership: Membership): MyCompany {
  const { company, member } = membership
  const { id, name, status } = company
  const isActive = member.personId !== null
  const kinds = allowancesOf(world, membership)
  const plan = planOf(membership)
  const person = world.people.get(member.personId ?? '')
  const waiting = person ? waitingFor(world, person) : []
  return {
    memberId: member.id,
    company: {
      id,
      name,
      status,
      ...(isActive && roleMay(member.role, 'money') && { walletBalanceCents: company.walletCents }),
    },
    status: isActive ? 'active' : 'invited',
    role: member.role,
    canPay: isActive && maySpend(membership),
    isDependant: member.dependantOf !== undefined,
    paused: member.pausedAt !== null,
    allowedKinds: company.allowedKinds,
    ...budgetOf(world, membership),
    approvalOverCents: company.approvalOverCents,
    costCentres: company.costCentres,
    wellness: plan && kinds.length > 0 ? { planName: plan.name, kinds } : null,
    family: isActive ? familyOf(world, membership) : null,
    approvalsWaiting: waiting.filter(({ companyId }) => companyId === id).length,
  }
}

export const companiesOf = (world: World, person: Person): MyCompany[] =>
  [...invitationsTo(world, person), ...membershipsOf(world, person)].map((one) =>
    ownMembership(world, one),
  )

function viewMember(
  world: World,
  member: StoredMember,
  viewer: Person,
  spentThisMonthCents: number,
): CompanyMember {
  const { id, role, department, personId, invitation, pausedAt } = member
  const person = world.people.get(personId ?? '')
  return {
    id,
    role,
    department,
    name: person?.record.full_name ?? invitation?.name ?? null,
    email: person?.email ?? invitation?.contact.email ?? null,
    phone: person?.phone ?? invitation?.contact.phone ?? null,
    status: personId === null ? 'invited' : 'active',
    invite: personId === null && invitation?.contact.email ? invitation.state : null,
    pausedAt: isoOrNull(pausedAt),
    isMe: personId === viewer.id,
    bookingLimitCents: member.bookingLimitCents,
    monthlyLimitCents: member.monthlyLimitCents,
    spentThisMonthCents,
  }
}

/** Their month is counted once for all of them: there may be hundreds. */
function viewMembers(world: World, company: Company, viewer: Person) {
  const spent = spentByPerson(world, company)
  return company.members.map((member) =>
    viewMember(world, member, viewer, spent.get(member.personId ?? '') ?? 0),
  )
}

const viewPlan = ({ members }: Company, { id, name, allowances }: StoredPlan) => ({
  id,
  name,
  allowances,
  members: members.filter(({ planId, personId }) => planId === id && personId !== null).length,
  monthlyTotalCents: Object.values(allowances).reduce((sum, cents) => sum + cents, 0),
})

const cardOf = ({ card: { isRefused: _, ...card } }: Company) => card

/** Of what moved in the wallet, the latest. */
const RECENT = 20

/** As one of its people sees it. What their role may not see isn’t sent. */
export function accountFor(world: World, membership: Membership): CompanyAccount {
  const { company, member } = membership
  const { id, name, ref, handle, status, reviewNote } = company
  const viewer = world.people.get(member.personId ?? '')
  return {
    id,
    name,
    ref,
    handle,
    status,
    reviewNote,
    myRole: member.role,
    defaultBookingLimitCents: company.bookingLimitCents,
    defaultMonthlyLimitCents: company.monthlyLimitCents,
    approvalOverCents: company.approvalOverCents,
    costCentres: company.costCentres,
    allowedKinds: company.allowedKinds,
    ...(roleMay(member.role, 'money') && {
      walletBalanceCents: company.walletCents,
      creditLimitCents: company.creditLimitCents || null,
      owedOnAccountCents: owedOnAccount(company),
      creditAvailableCents: creditLeft(company),
      invoices: company.invoices,
      transactions: company.transactions.slice(0, RECENT),
      cardTopup: { feeBps: CARD_FEE_BPS },
      savedCard: cardOf(company),
      wellnessPlans: company.plans.map((plan) => viewPlan(company, plan)),
      wellnessFee: feeOf(world, company),
      dependantsMax: company.dependantsMax,
    }),
    ...(viewer &&
      roleMay(member.role, 'manage') && {
        members: viewMembers(world, company, viewer),
        billingEmail: company.billingEmail,
        bio: company.bio,
        website: company.website,
      }),
  }
}
