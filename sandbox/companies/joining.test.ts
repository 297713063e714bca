import type { CompanyInvite, MyCompany } from '@/core/api/records/company'
import { DAY_MS } from '@/rules'

import { personWith, type Role } from '../people/seed'
import { appWith, openSandbox } from '../testClient'
import { companyId } from './seed'

type Sandbox = ReturnType<typeof openSandbox>
const FREIGHT = companyId('freight')

/** Mwamba Freight invites somebody to book, for up to KES 3,000 at a time. */
async function invite({ appOf, world }: Sandbox, email: string) {
  const rights = { role: 'booker', booking_limit_cents: 300_000 }
  await appOf('approver')('POST', `/companies/${FREIGHT}/members`, { email, ...rights })
  const member = world.companies
    .get(FREIGHT)
    ?.members.find(({ invitation }) => invitation?.contact.email === email)
  return { id: member?.id, token: member?.invitation?.token ?? '' }
}

const emailOf = (role: Role) => personWith(role).email ?? ''

const statusesFor = async (sandbox: Sandbox, role: Role) =>
  (await sandbox.appOf(role)<MyCompany[]>('GET', '/companies/mine')).map(({ status }) => status)

const somebody = { full_name: 'Amina Otieno', phone: '0798 111 221', password: 'mlima2kenya' }

test('an invitation is answered by whoever it went to, once', async () => {
  const sandbox = openSandbox()
  const { id } = await invite(sandbox, emailOf('renter'))
  const { id: other } = await invite(sandbox, emailOf('owner'))
  const [asha, brian] = [sandbox.appOf('renter'), sandbox.appOf('owner')]
  await expect(brian('POST', `/companies/invites/${id}/accept`)).rejects.toThrow('INVITE_NOT_FOUND')
  expect(await asha('POST', `/companies/invites/${id}/accept`)).toMatchObject([
    { status: 'active', bookingLimitCents: 300_000, company: { id: FREIGHT } },
  ])
  await expect(asha('POST', `/companies/invites/${id}/accept`)).rejects.toThrow('INVITE_NOT_FOUND')
  expect(await brian('POST', `/companies/invites/${other}/decline`)).toEqual([])
})

test('a link works for whoever has it, once and for 14 days', async () => {
  const sandbox = openSandbox()
  const { token } = await invite(sandbox, 'amina@work.example')
  const claim = (role: Role, secret = token) =>
    sandbox.appOf(role)('POST', '/companies/invites/claim', { token: secret })
  await expect(claim('teen')).rejects.toThrow('TEEN_NOT_ALLOWED')
  expect(await claim('renter')).toEqual({ companyId: FREIGHT })
  await expect(claim('owner')).rejects.toThrow('INVITE_NOT_FOUND')

  const late = await invite(sandbox, emailOf('owner'))
  sandbox.pass(14 * DAY_MS)
  await expect(claim('owner', late.token)).rejects.toThrow('INVITE_EXPIRED')
  expect(await statusesFor(sandbox, 'owner')).toEqual([])
})

test('whoever is in the company keeps their one place, with its limits', async () => {
  const sandbox = openSandbox()
  const faith = sandbox.appOf('booker')
  const placeOf = async () =>
    (await faith<MyCompany[]>('GET', '/companies/mine')).filter(
      ({ company }) => company.id === FREIGHT,
    )
  const before = await placeOf()
  const { token } = await invite(sandbox, 'faith@work.example')
  await faith('POST', '/companies/invites/claim', { token })
  expect(await placeOf()).toEqual(before)
})

test('the link opens an account whose address it has confirmed', async () => {
  const sandbox = openSandbox()
  const email = 'amina@work.example'
  const { token } = await invite(sandbox, email)
  const visitor = sandbox.appOf('renter')
  expect(await visitor<CompanyInvite>('GET', `/company-invites/${token}`)).toEqual({
    company: 'Mwamba Freight',
    roleLabel: 'Booker',
    name: null,
    email,
    hasAccount: false,
  })
  const signUp = (body: object) =>
    visitor<{ company_id: string }>('POST', '/auth/register/invite', {
      token,
      ...somebody,
      ...body,
    })
  await expect(signUp({ phone: personWith('renter').phone })).rejects.toThrow('PHONE_TAKEN')
  await expect(signUp({ password: 'passwords' })).rejects.toThrow('PASSWORD_TOO_WEAK')
  expect(await signUp({})).toMatchObject({ company_id: FREIGHT })
  await expect(signUp({ phone: '0798 111 222' })).rejects.toThrow('INVITE_NOT_FOUND')

  const amina = [...sandbox.world.people.values()].find((person) => person.email === email)
  if (!amina) throw new Error('she has no account')
  expect(amina.record).toMatchObject({ email_verified: true, phone_verified: false })
  expect(await appWith(sandbox, amina)('GET', '/companies/mine')).toMatchObject([
    { status: 'active', role: 'booker' },
  ])
})
