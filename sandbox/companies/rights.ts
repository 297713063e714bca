import { COMPANY_INVITE_TTL_DAYS, companyCan, DAY_MS, type CompanyRole } from '@/rules'

import { isReachedBy } from '../people/contacts'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { Company, CompanyInvitation, CompanyMember } from './records'

/* Who is in a company, and what they may see and do there. */

export type Membership = { company: Company; member: CompanyMember }

const placesIn = (world: World): Membership[] =>
  [...world.companies.values()]
    .filter(({ status }) => status !== 'closed')
    .flatMap((company) => company.members.map((member) => ({ company, member })))

/** The companies that somebody is in. */
export const membershipsOf = (world: World, { id }: Person): Membership[] =>
  placesIn(world).filter(({ member: { personId } }) => personId === id)

export const hasExpired = (world: World, { at }: CompanyInvitation) =>
  world.now() >= at + COMPANY_INVITE_TTL_DAYS * DAY_MS

/** Who has confirmed the address or number that it went to. Companies are for adults. */
export const isInvitedBy = ({ contact }: CompanyInvitation, person: Person) =>
  !person.record.teen && isReachedBy(contact, person)

/** Those that have invited them, and wait for an answer. */
export const invitationsTo = (world: World, person: Person): Membership[] =>
  placesIn(world).filter(
    ({ member: { personId, invitation } }) =>
      personId === null &&
      invitation &&
      !hasExpired(world, invitation) &&
      isInvitedBy(invitation, person),
  )

/** The place that the link of a mail is for, as long as nobody has taken it. */
export const placeBehind = (world: World, token: string) =>
  placesIn(world).find(({ member }) => !member.personId && member.invitation?.token === token)

export const membershipIn = (world: World, person: Person, companyId: string): Membership =>
  membershipsOf(world, person).find(({ company }) => company.id === companyId) ??
  refuse(404, 'COMPANY_NOT_FOUND')

export function refuseInactive({ status }: Company) {
  if (status !== 'active') refuse(409, 'COMPANY_NOT_ACTIVE', { company_status: status })
}

/** Whether the company’s money is there for what somebody begins now. */
export const maySpend = ({ company, member }: Membership) =>
  company.status === 'active' && company.members.includes(member) && member.pausedAt === null

/** The place of somebody who is about to spend the company’s money. */
export function spenderIn(world: World, person: Person, companyId: string): Membership {
  const membership = membershipIn(world, person, companyId)
  refuseInactive(membership.company)
  return maySpend(membership) ? membership : refuse(403, 'MEMBER_PAUSED')
}

/** What a role lets people do: see its money and decide about it, or run all of the company. */
export type CompanyRight = 'money' | 'manage'

export const roleMay = (role: CompanyRole, right: CompanyRight) => companyCan(role, right)

/** The place of somebody who has this right in the company. */
export function companyFor(
  world: World,
  person: Person,
  companyId: string,
  right: CompanyRight,
): Membership {
  const membership = membershipIn(world, person, companyId)
  return roleMay(membership.member.role, right) ? membership : refuse(403, 'COMPANY_ROLE_REQUIRED')
}

/** Those who decide about the company's money, but for whoever asks for it. */
export const approversIn = (world: World, { members }: Company, askerId?: string): Person[] =>
  members
    .filter(({ role, pausedAt }) => roleMay(role, 'money') && pausedAt === null)
    .filter(({ personId }) => personId !== askerId)
    .flatMap(({ personId }) => world.people.get(personId ?? '') ?? [])
