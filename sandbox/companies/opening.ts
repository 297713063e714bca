import {
  COMPANY_BIO_MAX,
  COMPANY_NAME_MAX,
  COMPANY_NAME_MIN,
  isKraPin,
  normalizeEmail,
  normalizeUserHandle,
  normalizeWebsite,
} from '@/rules'

import { textIfAny, textIn, type Body } from '../http'
import { needCheckedId } from '../identity/checks'
import { newId } from '../ids'
import { refuseHandle } from '../people/called'
import { refuseContactDetails } from '../people/ownRecord'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { isPartnerCode } from './partners'
import type { Company } from './records'
import { newCompany } from './seed'

/* What a company says of itself: when it is opened, and on its public page. */

const ADDRESS_MAX = 200

function nameIn({ name }: Body) {
  const typed = typeof name === 'string' ? name.trim() : ''
  const fits = typed.length >= COMPANY_NAME_MIN && typed.length <= COMPANY_NAME_MAX
  return fits ? typed : refuse(400, 'COMPANY_NAME_INVALID')
}

export function openCompany(world: World, founder: Person, body: Body): Company {
  if (founder.record.teen) refuse(403, 'TEEN_NOT_ALLOWED')
  const name = nameIn(body)
  const kraPin = textIfAny(body, 'kra_pin')
  if (kraPin !== undefined && !isKraPin(kraPin)) refuse(400, 'KRA_PIN_INVALID')
  const email = textIfAny(body, 'billing_email')
  const billingEmail =
    email === undefined ? null : (normalizeEmail(email) ?? refuse(400, 'EMAIL_INVALID'))
  const address = textIfAny(body, 'address')?.slice(0, ADDRESS_MAX)
  const partnerCode = textIfAny(body, 'partner_code')?.toUpperCase()
  if (partnerCode && !isPartnerCode(partnerCode)) refuse(400, 'PARTNER_CODE_UNKNOWN')
  needCheckedId(founder)

  const id = newId()
  const company = newCompany({
    id,
    name,
    kraPin,
    billingEmail,
    address,
    partnerCode,
    ref: `CO-${id.slice(0, 6).toUpperCase()}`,
    since: new Date(world.now()).toISOString(),
    members: [
      {
        id: newId(),
        personId: founder.id,
        role: 'admin',
        joinedAt: world.now(),
        department: null,
        bookingLimitCents: null,
        monthlyLimitCents: null,
        planId: null,
        pausedAt: null,
      },
    ],
  })
  world.companies.set(id, company)
  return company
}

// The public page

const textOrNull = (body: Body, field: string) =>
  body[field] === null ? null : textIn(body, field)

export function changeProfile(world: World, company: Company, body: Body) {
  const bio = textOrNull(body, 'bio')
  if (bio && bio.length > COMPANY_BIO_MAX) refuse(400, 'VALIDATION_FAILED', { field: 'bio' })
  if (bio) refuseContactDetails(bio)
  const typed = textOrNull(body, 'website')
  const website = typed && (normalizeWebsite(typed) ?? refuse(400, 'WEBSITE_INVALID'))

  const { handle: earlier } = company
  const handle =
    'handle' in body
      ? (normalizeUserHandle(textIn(body, 'handle')) ?? refuse(400, 'INVALID_HANDLE'))
      : earlier
  if (handle && handle !== earlier) {
    refuseHandle(world, company, handle)
    if (earlier) {
      // It keeps leading here.
      company.formerHandles = [...company.formerHandles, earlier]
      company.handleChangedAt = world.now()
    }
  }
  Object.assign(company, { handle, bio, website })
}
