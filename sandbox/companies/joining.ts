import type { CompanyInvite } from '@/core/api/records/company'
import { COMPANY_ROLE_LABEL } from '@/rules'

import { textIn, type Body } from '../http'
import { releaseEmail, withEmail } from '../people/people'
import { addPerson, applicantIn, passwordIn } from '../people/signUp'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import type { Company } from './records'
import { hasExpired, invitationsTo, placeBehind, type Membership } from './rights'

/* How people take up an invitation: in the app, or by the link of a mail. */

/** Whoever is in the company already keeps the place that they have, with its limits. */
function takePlace(world: World, person: Person, place: Membership): Company {
  const { company, member } = place
  if (person.record.teen) refuse(403, 'TEEN_NOT_ALLOWED')
  if (company.members.some(({ personId }) => personId === person.id)) {
    company.members = company.members.filter((one) => one !== member)
  } else {
    Object.assign(member, { personId: person.id, joinedAt: world.now() })
  }
  return company
}

export function answerInvitation(world: World, person: Person, memberId: string, joins: boolean) {
  const place =
    invitationsTo(world, person).find(({ member }) => member.id === memberId) ??
    refuse(404, 'INVITE_NOT_FOUND')
  if (joins) takePlace(world, person, place)
  else place.company.members = place.company.members.filter(({ id }) => id !== memberId)
}

// By the link, which works for whoever has it

function invitedBy(world: World, token: string) {
  const place = placeBehind(world, token) ?? refuse(404, 'INVITE_NOT_FOUND')
  const { invitation } = place.member
  const email = invitation?.contact.email
  if (!invitation || !email) return refuse(404, 'INVITE_NOT_FOUND')
  if (hasExpired(world, invitation)) refuse(410, 'INVITE_EXPIRED')
  return { place, invitation, email }
}

export function readInvitation(world: World, token: string): CompanyInvite {
  const { place, invitation, email } = invitedBy(world, token)
  invitation.state = 'opened'
  return {
    company: place.company.name,
    roleLabel: COMPANY_ROLE_LABEL[place.member.role],
    email,
    name: invitation.name,
    // Who has never confirmed the address can't sign in with it.
    hasAccount: withEmail(world, email)?.record.email_verified ?? false,
  }
}

export const claimInvitation = (world: World, person: Person, token: string) =>
  takePlace(world, person, invitedBy(world, token).place)

/** Opens an account for whoever was invited. The link has confirmed their address. */
export function signUpByInvitation(world: World, body: Body) {
  const { place, email } = invitedBy(world, textIn(body, 'token'))
  const fullName = textIn(body, 'full_name').trim()
  const { phone } = applicantIn(world, { ...body, email })
  const password = passwordIn(body, { phone, email })
  releaseEmail(world, email)
  const person = addPerson(world, {
    phone,
    email,
    password,
    google: null,
    fullName,
    phoneVerified: false,
    emailVerified: true,
  })
  return { person, company: takePlace(world, person, place) }
}
