import { Hono } from 'hono'

import { LOGIN_LOCK_MS, LOGIN_MAX_FAILURES, maskPhone, parseIdentifier } from '@/rules'

import { bodyOf, textIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { rightCode, sendCodes } from './oneTimeCodes'
import { confirmedEmailOf, passwordCode, sendPasswordCode, setPassword } from './passwords'
import { findPerson, releaseEmail, withEmail, withPhone } from './people'
import { addPerson, applicantIn, passwordIn, phoneIn } from './signUp'

/** "a•••@example.com" */
const maskEmail = (email: string) => email.replace(/^(.).*(?=@)/, '$1•••')

export const authRoutes = (sandbox: Sandbox) =>
  new Hono()
    .route('/auth', loginRoutes(sandbox))
    .route('/auth/register', registerRoutes(sandbox))
    .route('/auth/password', passwordRoutes(sandbox))
    .route('/auth/google', googleRoutes(sandbox))

const loginRoutes = ({ world, signIn }: Sandbox) =>
  new Hono().post('/login', async (c) => {
    const body = await bodyOf(c)
    const person = findPerson(world, textIn(body, 'identifier'))
    const password = textIn(body, 'password')
    if (!person) return refuse(400, 'LOGIN_INVALID')
    if (person.lockedUntil > world.now()) refuse(429, 'LOGIN_LOCKED')
    if (person.password === null) refuse(409, 'PASSWORD_NOT_SET')
    if (person.password !== password) {
      person.wrongTries += 1
      if (person.wrongTries < LOGIN_MAX_FAILURES) refuse(400, 'LOGIN_INVALID')
      person.wrongTries = 0
      person.lockedUntil = world.now() + LOGIN_LOCK_MS
      refuse(429, 'LOGIN_LOCKED')
    }
    person.wrongTries = 0
    return c.json({ firebase_custom_token: signIn(person) })
  })

const registerRoutes = ({ world, signIn }: Sandbox) =>
  new Hono()
    .post('/start', async (c) => {
      const body = await bodyOf(c)
      textIn(body, 'name')
      const { phone, email, emailClaimed } = applicantIn(world, body)
      const byMail = world.controls.smsDown
      sendCodes(world, [
        {
          kind: byMail ? 'mail' : 'sms',
          to: byMail ? email : phone,
          purpose: `register:${phone}`,
        },
        ...(emailClaimed ? [{ kind: 'mail' as const, to: email, purpose: `claim:${email}` }] : []),
      ])
      return c.json({
        channel: byMail ? 'email' : 'sms',
        sent_to: byMail ? email : maskPhone(phone),
        email_claim: emailClaimed,
        ...(emailClaimed ? { email_sent_to: email } : {}),
      })
    })
    .post('/', async (c) => {
      const body = await bodyOf(c)
      const fullName = textIn(body, 'full_name').trim()
      const { phone, email, emailClaimed } = applicantIn(world, body)
      const password = passwordIn(body, { phone, email })
      const code = rightCode(world, `register:${phone}`, body.otp)
      if (emailClaimed) {
        if (!body.email_otp) refuse(400, 'EMAIL_CODE_REQUIRED')
        rightCode(world, `claim:${email}`, body.email_otp).used = true
        releaseEmail(world, email)
      }
      code.used = true
      const person = addPerson(world, {
        phone,
        email,
        password,
        google: null,
        fullName,
        phoneVerified: code.to === phone,
        emailVerified: emailClaimed || code.to === email,
      })
      return c.json({ firebase_custom_token: signIn(person) })
    })

const passwordRoutes = (sandbox: Sandbox) => {
  const { world, signIn } = sandbox
  return new Hono()
    .post('/forgot', async (c) => {
      const body = await bodyOf(c)
      const identifier = textIn(body, 'identifier')
      const person = findPerson(world, identifier)
      if (!person) {
        // Says nothing about who has an account.
        const byPhone = parseIdentifier(identifier)?.kind === 'phone'
        return c.json({ channel: byPhone ? 'sms' : 'email', can_use_email: false })
      }
      const email = sendPasswordCode(world, person, { bySms: body.channel === 'sms' })
      return c.json({
        channel: email ? 'email' : 'sms',
        sent_to: email ? maskEmail(email) : maskPhone(person.phone),
        needs_email: person.email === null,
        can_use_email: confirmedEmailOf(person) !== null,
      })
    })
    .post('/reset', async (c) => {
      const body = await bodyOf(c)
      const person = findPerson(world, textIn(body, 'identifier'))
      if (!person) return refuse(400, 'OTP_INCORRECT')
      if (person.email === null && !body.email) {
        rightCode(world, passwordCode(person), body.otp)
        refuse(400, 'EMAIL_REQUIRED')
      }
      setPassword(sandbox, person, body)
      return c.json({ firebase_custom_token: signIn(person) })
    })
}

/** Time to come up with a phone number, and with the code sent to it. */
const GOOGLE_SIGN_UP_MS = 20 * 60_000

/** What the app's browser build sends in place of Google's own token. */
function googleAccountIn(body: Body) {
  const [, account] = /^sandbox-google:(.+)$/.exec(textIn(body, 'id_token')) ?? []
  if (!account) return refuse(400, 'GOOGLE_TOKEN_INVALID')
  const { email, name } = JSON.parse(account) as { email: string; name?: string }
  return { email, name: name ?? '' }
}

const googleRoutes = ({ world, signIn }: Sandbox) => {
  const signUpIn = (body: Body) => {
    const signUp = world.googleSignUps.get(textIn(body, 'signup_token'))
    const isOpen = signUp && world.now() < signUp.startedAt + GOOGLE_SIGN_UP_MS
    return isOpen ? signUp : refuse(410, 'GOOGLE_SIGNUP_EXPIRED')
  }
  const connect = (person: Person, google: string) => {
    if (person.google && person.google !== google) refuse(409, 'GOOGLE_ALREADY_LINKED')
    person.google = google
    return person
  }

  return new Hono()
    .post('/', async (c) => {
      const { email, name } = googleAccountIn(await bodyOf(c))
      const linked = [...world.people.values()].find(({ google }) => google === email)
      const sameEmail = withEmail(world, email)
      const known = linked ?? (sameEmail?.record.email_verified ? sameEmail : undefined)
      if (known) return c.json({ firebase_custom_token: signIn(connect(known, email)) })

      const token = crypto.randomUUID()
      world.googleSignUps.set(token, { email, name, startedAt: world.now() })
      return c.json({
        needs_phone: true,
        signup_token: token,
        email,
        ...(name ? { name } : {}),
      })
    })
    .post('/phone', async (c) => {
      const body = await bodyOf(c)
      signUpIn(body)
      const phone = phoneIn(body)
      const linksExisting = withPhone(world, phone) !== undefined
      if (world.controls.smsDown) {
        // A new number can be confirmed later; one with an account has to be proven now.
        if (linksExisting) refuse(503, 'SMS_UNAVAILABLE')
        return c.json({ code_required: false, links_existing: false })
      }
      sendCodes(world, [{ kind: 'sms', to: phone, purpose: `google:${phone}` }])
      return c.json({ code_required: true, links_existing: linksExisting })
    })
    .post('/complete', async (c) => {
      const body = await bodyOf(c)
      const { email, name } = signUpIn(body)
      const phone = phoneIn(body)
      const existing = withPhone(world, phone)
      const code =
        world.controls.smsDown && !existing
          ? undefined
          : rightCode(world, `google:${phone}`, body.otp)
      if (existing) connect(existing, email)
      else releaseEmail(world, email)
      if (code) code.used = true
      world.googleSignUps.delete(String(body.signup_token))
      const person =
        existing ??
        addPerson(world, {
          phone,
          email,
          password: null,
          google: email,
          fullName: name,
          phoneVerified: code !== undefined,
          emailVerified: true,
        })
      return c.json({ firebase_custom_token: signIn(person) })
    })
}
