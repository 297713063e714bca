import { COMPANY_ROLES, DEPARTMENT_MAX } from '@/rules'

import { choiceIn, type Body } from '../http'
import { tellApps } from '../notifications/push'
import { dropRequests } from '../payments/requests'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import type { Company, CompanyMember } from './records'
import { limitIn } from './settings'

/* What admins change about the people of their company. */

export const memberIn = ({ members }: Company, id: string): CompanyMember =>
  members.find((member) => member.id === id) ?? refuse(404, 'MEMBER_NOT_FOUND')

/** What decides what somebody may do and spend. A limit that is left out is none of their own. */
export const rightsIn = (body: Body) => ({
  role: choiceIn(body, 'role', COMPANY_ROLES),
  department:
    String(body.department ?? '')
      .trim()
      .slice(0, DEPARTMENT_MAX) || null,
  bookingLimitCents: limitIn(body.booking_limit_cents ?? null),
  monthlyLimitCents: limitIn(body.monthly_limit_cents ?? null),
})

/** Without an admin who has joined, nobody could ever name another. */
const hasAdmin = (members: readonly CompanyMember[]) =>
  members.some(({ role, personId }) => role === 'admin' && personId !== null)

export const isOnlyAdmin = ({ members }: Company, member: CompanyMember) =>
  hasAdmin(members) && !hasAdmin(members.filter((one) => one !== member))

/** Those whom they take along on their wellness plan. */
export const relativesOf = ({ members }: Company, { id }: CompanyMember) =>
  members.filter(({ dependantOf }) => dependantOf === id)

function changeRights(company: Company, member: CompanyMember, body: Body) {
  const rights = rightsIn(body)
  const planId = 'wellness_plan_id' in body ? body.wellness_plan_id : member.planId
  const plan = company.plans.find(({ id }) => id === planId)
  if (planId !== null && !plan) refuse(404, 'PLAN_NOT_FOUND')
  const others = company.members.filter((one) => one !== member)
  if (hasAdmin(company.members) && !hasAdmin([...others, { ...member, ...rights }])) {
    refuse(409, 'LAST_ADMIN')
  }
  Object.assign(member, rights)
  for (const one of [member, ...relativesOf(company, member)]) one.planId = plan?.id ?? null
}

/** They and their relatives on its plan leave. What they have booked stays, if it is paid for. */
export function remove(sandbox: Sandbox, company: Company, member: CompanyMember, by: Person) {
  const { world } = sandbox
  const leaving = [member, ...relativesOf(company, member)]
  const staying = company.members.filter((one) => !leaving.includes(one))
  if (hasAdmin(company.members) && !hasAdmin(staying)) refuse(409, 'LAST_ADMIN')
  company.members = staying
  for (const { personId } of leaving) {
    const person = world.people.get(personId ?? '')
    if (!person) continue
    if (person.record.work?.company.id === company.id) person.record.work = null
    dropRequests(
      sandbox,
      ({ companyId, bill }) => companyId === company.id && bill.buyerId === person.id,
      person === by ? undefined : `Not paid: you’re no longer in ${company.name}`,
    )
  }
  return leaving
}

function pause(sandbox: Sandbox, admin: Person, member: CompanyMember, paused: boolean) {
  if (member.personId === null) refuse(409, 'MEMBER_NOT_ACTIVE')
  if (member.personId === admin.id) refuse(409, 'CANT_PAUSE_YOURSELF')
  member.pausedAt = paused ? (member.pausedAt ?? sandbox.world.now()) : null
}

export function changeMember(
  sandbox: Sandbox,
  admin: Person,
  company: Company,
  member: CompanyMember,
  body: Body,
) {
  let touched = [member]
  if (body.remove === true) touched = remove(sandbox, company, member, admin)
  else if (typeof body.paused === 'boolean') pause(sandbox, admin, member, body.paused)
  else changeRights(company, member, body)
  for (const { personId } of touched) {
    if (personId) tellApps(sandbox, personId, `/company/${company.id}`)
  }
}
