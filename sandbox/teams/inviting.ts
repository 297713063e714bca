import { canChangeRoles, maskPhone, normalizePhone, WEB_ORIGIN, type TeamRole } from '@/rules'

import { choiceIn, textIn, type Body } from '../http'
import { newId } from '../ids'
import { personCalled } from '../people/called'
import { seesPerson } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { notifyOf, tellSquad } from './news'
import type { StoredMember, StoredTeam } from './records'
import { activeMembers, isFor, memberIn, newMember, openInvites } from './teams'
import { placesIn, seatsIn } from './view'

/** Everybody can be invited as one of these; a vice-captain only by the captain. */
const ROLES: readonly TeamRole[] = ['player', 'substitute', 'guest', 'vice_captain']

type Invitee = Pick<StoredMember, 'personId' | 'name' | 'phone'>

function inviteeIn(world: World, inviter: Person, body: Body): Invitee {
  if ('phone' in body) {
    const phone = normalizePhone(textIn(body, 'phone')) ?? refuse(400, 'INVALID_PHONE')
    // Whose number it is comes out when they join.
    return { personId: null, name: maskPhone(phone), phone }
  }
  const person = personCalled(world, textIn(body, 'handle').trim().replace(/^@/, ''))
  return person && seesPerson(world, inviter, person)
    ? { personId: person.id, name: '' }
    : refuse(404, 'USER_NOT_FOUND')
}

/** Whom a manager asks in, and as what. */
export function inviteIn(sandbox: Sandbox, inviter: Person, team: StoredTeam, body: Body) {
  const role = choiceIn(body, 'role', ROLES)
  if (role === 'vice_captain' && !canChangeRoles(memberIn(team, inviter)?.role)) {
    refuse(403, 'CAPTAIN_ONLY')
  }
  return invite(sandbox, inviter, team, { ...inviteeIn(sandbox.world, inviter, body), role })
}

/** Asks somebody into the team, and writes to them. */
export function invite(
  sandbox: Sandbox,
  inviter: Person,
  team: StoredTeam,
  { role, ...invitee }: Invitee & { role: TeamRole },
) {
  const { world } = sandbox
  const person = [...world.people.values()].find((one) => isFor(invitee, one))
  const earlier = team.members.filter(
    (member) =>
      (person && isFor(member, person)) ||
      (member.phone !== undefined && member.phone === invitee.phone),
  )
  const open = [...activeMembers(team), ...openInvites(world, team)]
  if (earlier.some((member) => open.includes(member))) refuse(409, 'ALREADY_MEMBER')
  if (seatsIn(world, team) >= placesIn(world, team)) refuse(409, 'TEAM_FULL')

  const member = newMember({
    ...invitee,
    role,
    status: 'invited',
    invitedAt: world.now(),
    invitedBy: inviter.id,
  })
  // An invitation that nobody took up in time makes room for the new one.
  team.members = [...team.members.filter((one) => !earlier.includes(one)), member]
  tell(sandbox, inviter, team, { phone: invitee.phone ?? person?.phone, person })
  tellSquad(sandbox, team)
  return member
}

function tell(
  sandbox: Sandbox,
  inviter: Person,
  team: StoredTeam,
  { phone = '', person }: { phone?: string; person?: Person },
) {
  const { world } = sandbox
  const text = `${inviter.record.full_name} invites you to ${team.name} on ZUVO.`
  const link = `${WEB_ORIGIN}/t/${team.handle}`
  const at = world.now()
  world.sent.push({ id: newId(), at, kind: 'sms', to: phone, text: `${text} ${link}`, link })
  if (person) {
    notifyOf(sandbox, team, person.id, { title: `You’re invited to ${team.name}`, body: text })
  }
}
