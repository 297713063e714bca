import type { Booking } from '@/core/api/records/booking'
import type { CompanyAccount, MyCompany } from '@/core/api/records/company'
import { COMPANY_INVITE_TTL_DAYS, DAY_MS, kes, MINUTE_MS } from '@/rules'

import type { Role } from '../people/seed'
import { beforeAllBookings, openSandbox, time } from '../testClient'
import { companyId } from './seed'

const FREIGHT = `/companies/${companyId('freight')}`
const MEMBERS = `${FREIGHT}/members`

function openCompany() {
  const sandbox = openSandbox()
  beforeAllBookings(sandbox.world)
  const admin = sandbox.appOf('approver')
  const company = sandbox.world.companies.get(companyId('freight'))!
  return {
    ...sandbox,
    admin,
    company,
    members: async () => (await admin<CompanyAccount>('GET', FREIGHT)).members ?? [],
    placeOf: (role: Role) =>
      company.members.find(({ personId }) => personId === sandbox.personOf(role).id)!,
    mailsTo: (to: string) =>
      sandbox.world.sent.filter((one) => one.kind === 'mail' && one.to === to),
  }
}

test('whoever is invited by number finds it in the app, once; others join by a link', async () => {
  const { admin, appOf, personOf, members, mailsTo, pass, company } = openCompany()
  const { phone } = personOf('renter')
  const typed = `0${phone.slice(4, 7)} ${phone.slice(7)}`
  await admin('POST', MEMBERS, { phone: typed, role: 'finance', department: ' Sales ' })
  expect(await appOf('renter')<MyCompany[]>('GET', '/companies/mine')).toEqual([
    expect.objectContaining({ status: 'invited', role: 'finance', canPay: false }),
  ])
  await expect(admin('POST', MEMBERS, { phone, role: 'booker' })).rejects.toThrow(
    'ALREADY_A_MEMBER',
  )

  const invited = { email: 'amina@company.example', role: 'booker', monthly_limit_cents: 0 }
  await admin('POST', MEMBERS, invited)
  expect((await members())[0]).toMatchObject({ invite: 'sent', monthlyLimitCents: 0, name: null })
  const [token = ''] = company.members.map(({ invitation }) => invitation?.token ?? '')
  expect(token.length).toBeGreaterThan(24)
  expect(mailsTo(invited.email)[0]?.link).toMatch(new RegExp(`/join/${token}$`))

  pass(COMPANY_INVITE_TTL_DAYS * DAY_MS)
  await admin('POST', MEMBERS, invited)
  expect((await members()).filter(({ email }) => email === invited.email)).toHaveLength(1)
})

test('a sheet invites all whom it can, and their mails follow bit by bit', async () => {
  const { admin, company, mailsTo, pass } = openCompany()
  const rows = Array.from({ length: 60 }, (_, index) => `p${index}@company.example,Sales,booker`)
  const text = ['email,department,role', ...rows, 'nobody,Sales,booker', 'q@c.example,,boss'].join(
    '\n',
  )
  const problems = [
    { line: 62, reason: 'INVALID_EMAIL' },
    { line: 63, reason: 'INVALID_ROLE' },
  ]
  const send = () => admin('POST', `${MEMBERS}/bulk`, { text })
  const waiting = () => company.members.filter((one) => one.invitation?.state === 'queued').length
  expect(await send()).toEqual({ invited: 60, alreadyMembers: 0, problems })
  expect(waiting()).toBe(60)
  pass(1000)
  expect(waiting()).toBe(10)
  pass(1000)
  expect(waiting()).toBe(0)
  expect(mailsTo('p0@company.example')).toHaveLength(1)
  expect(await send()).toEqual({ invited: 0, alreadyMembers: 60, problems })
})

test('whoever is removed leaves with their relatives, and nothing waits for approval any more', async () => {
  const { admin, appOf, company, placeOf, world, addPlace, toldTo } = openCompany()
  const member = placeOf('booker')
  company.members.push({ ...member, id: 'relative', personId: null, dependantOf: member.id })
  const place = addPlace('desk', { category: 'workspace_meeting_room', pricePerHour: kes(2000) })
  const app = appOf('booker')
  const { id } = await app<Booking>('POST', '/bookings', time('14:00', '15:00', { place }))
  const asked = { company_id: company.id, request_approval: true }
  await app('POST', `/bookings/${id}/pay-company`, asked)

  await admin('PATCH', `${MEMBERS}/${member.id}`, { remove: true })
  expect(company.members).toEqual([placeOf('approver')])
  const asking = [...world.requests.values()].filter(({ companyId: id }) => id === company.id)
  expect(asking.map(({ status }) => status)).toEqual(['expired'])
  expect(await app<Booking>('GET', `/bookings/${id}`)).toMatchObject({ status: 'payment_failed' })
  expect(toldTo('booker')).toMatchObject({
    text: expect.stringMatching(/^Not paid: you’re no longer in Mwamba Freight/),
    route: `/booking/${id}`,
  })
  await expect(app('GET', FREIGHT)).rejects.toThrow('COMPANY_NOT_FOUND')
})

const RIGHTS = { role: 'booker', department: null, booking_limit_cents: null }
test.each<[string, Role, object, string]>([
  ['the last admin steps down', 'approver', RIGHTS, 'LAST_ADMIN'],
  ['the last admin leaves', 'approver', { remove: true }, 'LAST_ADMIN'],
  ['an admin pauses themselves', 'approver', { paused: true }, 'CANT_PAUSE_YOURSELF'],
  ['a limit has cents', 'booker', { ...RIGHTS, monthly_limit_cents: 150 }, 'INVALID_LIMIT'],
  ['a plan is gone', 'booker', { ...RIGHTS, wellness_plan_id: 'gone' }, 'PLAN_NOT_FOUND'],
])('refused: %s', async (_, role, change, code) => {
  const { admin, placeOf, company } = openCompany()
  const before = structuredClone(company.members)
  await expect(admin('PATCH', `${MEMBERS}/${placeOf(role).id}`, change)).rejects.toThrow(code)
  expect(company.members).toEqual(before)
})

test('only admins change people, and only who has joined can be paused', async () => {
  const { admin, appOf, placeOf, members, pass } = openCompany()
  const path = `${MEMBERS}/${placeOf('booker').id}`
  await expect(appOf('booker')('PATCH', path, { paused: false })).rejects.toThrow(
    'COMPANY_ROLE_REQUIRED',
  )
  await admin('PATCH', path, { paused: true })
  const since = (await members()).find(({ id }) => path.endsWith(id))?.pausedAt
  pass(MINUTE_MS)
  // The same once more, after a lost answer.
  await admin('PATCH', path, { paused: true })
  expect((await members()).find(({ id }) => path.endsWith(id))?.pausedAt).toBe(since)

  await admin('POST', MEMBERS, { email: 'new@company.example', role: 'booker' })
  const [invited] = await members()
  await expect(admin('PATCH', `${MEMBERS}/${invited?.id}`, { paused: true })).rejects.toThrow(
    'MEMBER_NOT_ACTIVE',
  )
})
