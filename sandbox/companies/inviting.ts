import {
  COMPANY_MAX_MEMBERS,
  DAY_MS,
  normalizeEmail,
  normalizePhone,
  parseInviteRows,
  WEB_ORIGIN,
} from '@/rules'

import { textIn, type Body } from '../http'
import { newId } from '../ids'
import { kept } from '../kept'
import { sendNotice } from '../notifications/push'
import { isReachedBy, type Contact } from '../people/contacts'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import type { Company, CompanyInvitation, CompanyMember } from './records'
import { hasExpired, isInvitedBy } from './rights'

/* How people come into a company: one at a time, or a whole sheet. */

const BATCH = 50
const MAILS_A_DAY = 1000

/** When each company’s mails went out. */
const mailsOf = kept(() => new Map<string, number[]>())

function mailsToday(world: World, { id }: Company): number[] {
  const today = (mailsOf(world).get(id) ?? []).filter((at) => at > world.now() - DAY_MS)
  mailsOf(world).set(id, today)
  return today
}
const mayMail = (world: World, company: Company) => mailsToday(world, company).length < MAILS_A_DAY

const isSame = (one: Contact, other: Contact) =>
  one.email === other.email && one.phone === other.phone

/** Whoever is in it, maybe at another address than they were invited at, or may still come. */
export const hasPlace = (world: World, { members }: Company, contact: Contact) =>
  members.some(({ personId, invitation }) => {
    const person = world.people.get(personId ?? '')
    if (person && isReachedBy(contact, person)) return true
    const isTheirs = invitation && isSame(invitation.contact, contact)
    return isTheirs && (person !== undefined || !hasExpired(world, invitation))
  })

type Invitee = Pick<
  CompanyMember,
  'role' | 'department' | 'bookingLimitCents' | 'monthlyLimitCents'
> &
  Partial<Pick<CompanyMember, 'planId' | 'dependantOf' | 'relationship'>> & {
    contact: Contact
    name: string | null
  }

type Invited = CompanyMember & { invitation: CompanyInvitation }

const newPlace = (world: World, { contact, name, ...rights }: Invitee): Invited => ({
  id: newId(),
  personId: null,
  planId: null,
  joinedAt: null,
  pausedAt: null,
  ...rights,
  invitation: { contact, name, at: world.now(), state: 'queued', token: newId() },
})

/** The newest stand first, where whoever has invited them sees it. */
function addPlaces(company: Company, places: readonly Invited[]) {
  // An invitation that nobody took up in time makes room for the new one.
  const isReplaced = ({ personId, invitation }: CompanyMember) =>
    personId === null &&
    places.some((place) => invitation && isSame(invitation.contact, place.invitation.contact))
  company.members = [...places, ...company.members.filter((one) => !isReplaced(one))]
}

export function addPlace(world: World, company: Company, invitee: Invitee): CompanyInvitation {
  const place = newPlace(world, invitee)
  addPlaces(company, [place])
  return place.invitation
}

function write(sandbox: Sandbox, company: Company, invitation: CompanyInvitation) {
  const { world } = sandbox
  const { contact, token } = invitation
  const at = world.now()
  const title = `${company.name} invites you to its company account`
  const sent = { id: newId(), at }
  if (contact.email) {
    const link = `${WEB_ORIGIN}/join/${token}`
    const text = `${title} on ZUVO. Join here: ${link}`
    world.sent.push({ ...sent, kind: 'mail', to: contact.email, text, link })
    mailsToday(world, company).push(at)
  } else {
    // Signing up confirms the number, and the invitation is in the app then.
    const text = `${title} on ZUVO. Sign in or up with this number: ${WEB_ORIGIN}`
    world.sent.push({ ...sent, kind: 'sms', to: contact.phone ?? '', text })
  }
  for (const person of world.people.values()) {
    if (isInvitedBy(invitation, person))
      sendNotice(sandbox, person.id, { title, route: '/company' })
  }
  Object.assign(invitation, { at, state: 'sent' })
}

const contactIn = (body: Body): Contact =>
  'email' in body
    ? { email: normalizeEmail(textIn(body, 'email')) ?? refuse(400, 'EMAIL_INVALID') }
    : { phone: normalizePhone(textIn(body, 'phone')) ?? refuse(400, 'INVALID_PHONE') }

export function invite(
  sandbox: Sandbox,
  company: Company,
  body: Body,
  rights: Omit<Invitee, 'contact' | 'name'>,
) {
  const { world } = sandbox
  const contact = contactIn(body)
  if (hasPlace(world, company, contact)) refuse(409, 'ALREADY_A_MEMBER')
  if (company.members.length >= COMPANY_MAX_MEMBERS) refuse(409, 'TOO_MANY_MEMBERS')
  if (contact.email && !mayMail(world, company)) refuse(429, 'EMAIL_BUDGET_REACHED')
  write(sandbox, company, addPlace(world, company, { ...rights, contact, name: null }))
}

/** Invites all whom it can read. Their mails go out bit by bit. */
export function inviteMany({ world }: Sandbox, company: Company, text: string) {
  const { rows, errors } = parseInviteRows(text)
  const problems = errors.map(({ line, reason }) => ({ line, reason: reason as string }))
  const places: Invited[] = []
  let alreadyMembers = 0
  for (const { line, email, ...invitee } of rows) {
    const contact = { email }
    if (hasPlace(world, company, contact)) alreadyMembers++
    else if (company.members.length + places.length < COMPANY_MAX_MEMBERS) {
      places.push(newPlace(world, { ...invitee, contact }))
    } else problems.push({ line, reason: 'TOO_MANY' })
  }
  addPlaces(company, places)
  return {
    invited: places.length,
    alreadyMembers,
    problems: problems.sort((one, other) => one.line - other.line),
  }
}

export function inviteAgain(sandbox: Sandbox, company: Company, member: CompanyMember) {
  if (member.personId !== null || !member.invitation) return refuse(409, 'ALREADY_A_MEMBER')
  if (!mayMail(sandbox.world, company)) refuse(429, 'EMAIL_BUDGET_REACHED')
  write(sandbox, company, member.invitation)
}

/** Sends what waits, a batch at a time. */
export function sendInvitations(sandbox: Sandbox) {
  for (const company of sandbox.world.companies.values()) {
    const waiting = company.members.flatMap(({ personId, invitation }) =>
      personId === null && invitation?.state === 'queued' ? invitation : [],
    )
    for (const invitation of waiting.slice(0, BATCH)) {
      if (mayMail(sandbox.world, company)) write(sandbox, company, invitation)
    }
  }
}
