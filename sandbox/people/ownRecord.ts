import {
  cleanInterests,
  detectLeakage,
  JOB_TITLE_MAX,
  LEGAL_VERSION,
  normalizeEmail,
  normalizeUserHandle,
  PERSON_BIO_MAX,
  PERSON_NAME_LENGTH,
} from '@/rules'

import { membershipsOf } from '../companies/rights'
import { type Body, textIn, wordsIn } from '../http'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { refuseHandle } from './called'
import { mailLink } from './emailLinks'
import { refuseTakenEmail } from './people'

/* What people change about themselves. */

const AREA_MAX = 120

/** What strangers read of somebody or a company is no way around ZUVO. */
export function refuseContactDetails(bio: string) {
  if (/\S@\S/.test(bio) || detectLeakage(bio).level !== 'none') refuse(400, 'BIO_CONTACT_DETAILS')
}

/** A text that may be empty. */
function textUpTo(body: Body, field: string, most: number): string {
  const words = body[field]
  const fits = typeof words === 'string' && words.trim().length <= most
  return fits ? words.trim() : refuse(400, 'VALIDATION_FAILED', { field })
}

function bioIn(body: Body) {
  const bio = textUpTo(body, 'bio', PERSON_BIO_MAX)
  refuseContactDetails(bio)
  return bio || null
}

function handleIn(world: World, person: Person, body: Body) {
  const handle = normalizeUserHandle(textIn(body, 'handle')) ?? refuse(400, 'INVALID_HANDLE')
  if (handle !== person.record.handle) refuseHandle(world, person, handle)
  return handle
}

/** The company that they want to be seen with has to have them. */
function workIn(world: World, person: Person, { work_company_id: id }: Body) {
  if (id === null) return null
  const place = membershipsOf(world, person).find(
    ({ company, member }) =>
      company.id === id && company.status === 'active' && member.dependantOf === undefined,
  )
  if (!place) return refuse(400, 'VALIDATION_FAILED', { field: 'work_company_id' })
  return { company: { id: place.company.id, name: place.company.name } }
}

/** It takes the password, as people sign in with it, but not from those who only just come. */
function emailIn(world: World, person: Person, body: Body) {
  const email = normalizeEmail(textIn(body, 'email')) ?? refuse(400, 'EMAIL_INVALID')
  if (email === person.email) return email
  if (person.password !== null && person.record.full_name) {
    if (!body.current_password) refuse(400, 'PASSWORD_REQUIRED')
    if (body.current_password !== person.password) refuse(400, 'PASSWORD_INCORRECT')
  }
  refuseTakenEmail(world, email)
  return email
}

const SWITCHES = ['hide_from_connections', 'browse_privately', 'marketing_opt_in'] as const
const MAILS = ['activity', 'owner_reports', 'company_reports'] as const

type Changes = Partial<Person['record']>

/** What is on or off, as far as the call names it. */
function switchesIn({ record }: Person, body: Body): Changes {
  const isOn = (field: string) =>
    typeof body[field] === 'boolean' ? body[field] : refuse(400, 'VALIDATION_FAILED', { field })
  const mails = MAILS.filter((mail) => `email_${mail}` in body)
  return {
    ...Object.fromEntries(SWITCHES.filter((one) => one in body).map((one) => [one, isOn(one)])),
    email_prefs: {
      ...record.email_prefs,
      ...Object.fromEntries(mails.map((mail) => [mail, isOn(`email_${mail}`)])),
    },
  }
}

/** Everything is looked at before anything changes, so that a refusal changes nothing. */
export function changeOwnRecord(world: World, person: Person, body: Body) {
  const { record } = person
  const has = (field: string) => field in body
  const email = has('email') ? emailIn(world, person, body) : person.email
  const changes: Changes = {
    ...(has('full_name') && { full_name: wordsIn(body, 'full_name', PERSON_NAME_LENGTH) }),
    ...(has('handle') && { handle: handleIn(world, person, body) }),
    ...(has('bio') && { bio: bioIn(body) }),
    ...(has('area') && { area: textUpTo(body, 'area', AREA_MAX) }),
    ...(has('work_company_id') && { work: workIn(world, person, body) }),
    ...(has('job_title') && { job_title: textUpTo(body, 'job_title', JOB_TITLE_MAX) || null }),
    ...(Array.isArray(body.interests) && { interests: cleanInterests(body.interests) }),
    ...switchesIn(person, body),
    // Nobody accepts what they haven't been shown.
    ...(body.accept_terms_version === LEGAL_VERSION && { terms_version: LEGAL_VERSION }),
  }
  if (body.preferred_language === 'en' || body.preferred_language === 'sw') {
    changes.preferred_language = body.preferred_language
  }

  if (record.handle && changes.handle && changes.handle !== record.handle) {
    person.formerHandles.push(record.handle)
    person.handleChangedAt = world.now()
  }
  Object.assign(record, changes)
  if (email !== person.email) {
    person.email = email
    record.email_verified = false
    mailLink(world, person)
  }
}
