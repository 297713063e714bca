import type { Booking } from '@/core/api/records/booking'
import type {
  FamilyAccount,
  FamilyActivityItem,
  FamilyStatement,
  MyFamily,
} from '@/core/api/records/family'
import { HOUR_MS, kes } from '@/rules'

import { sentBack } from '../payments/sentBack'
import { withPhone } from '../people/people'
import { addPerson } from '../people/signUp'
import { appWith, openSandbox, openToTeens, PITCH, time } from '../testClient'
import type { Person } from '../world'

const LIMITS = {
  monthly_limit_kes: 9000,
  booking_limit_kes: 3000,
  groups: ['sports'],
  over_limit: 'ask',
}
const MPAKA = 'Mpaka Road Five-a-side'
const SON = '0700 123 456'

/** Esther pays for others. She has no card yet. */
function openFamily() {
  const sandbox = openSandbox()
  const { world } = sandbox
  openToTeens(world.listings.get(PITCH)!)
  const esther = sandbox.appOf('carHost')
  const family = () => esther<FamilyAccount>('GET', '/family')
  const invite = (phone: string) =>
    esther('POST', '/family/members', { phone, relationship: 'other', ...LIMITS })
  const lastPrompt = () => world.prompts.at(-1)!
  return {
    ...sandbox,
    esther,
    family,
    invite,
    lastPrompt,
    inviteOf: async (person: Person) =>
      (await appWith(sandbox, person)<MyFamily>('GET', '/family/me')).invites?.[0]?.id,
    /** Daniel, whose number is his, accepts. */
    join: async () => {
      await invite('0710 000 004')
      const daniel = sandbox.appOf('newcomer')
      const { invites } = await daniel<MyFamily>('GET', '/family/me')
      await daniel('POST', `/family/invites/${invites?.[0]?.id}/accept`)
      return daniel
    },
    openTeen: async (more: object = {}) => {
      await esther('POST', '/family/teens/code', { phone: SON })
      await esther('POST', '/family/teens', {
        phone: SON,
        code: world.codes.at(-1)?.code,
        full_name: 'Kip Chebet',
        date_of_birth: '2011-04-23',
        password: 'padel-2027',
        consent: true,
        ...LIMITS,
        ...more,
      })
      return withPhone(world, '+254700123456')!
    },
  }
}

test('an invitation waits for whoever signs up with its number, and proves that it is theirs', async () => {
  const { world, invite, inviteOf, ...sandbox } = openFamily()
  expect(await invite('0799 111 222')).toEqual({ has_account: false })
  const newcomer = (phoneVerified: boolean) =>
    addPerson(world, {
      phone: '+254799111222',
      email: null,
      password: null,
      google: null,
      fullName: 'Amos',
      phoneVerified,
      emailVerified: false,
    })
  const person = newcomer(false)
  expect(await inviteOf(person)).toBeUndefined()
  person.record.phone_verified = true
  const id = await inviteOf(person)
  await appWith({ world, ...sandbox }, person)('POST', `/family/invites/${id}/accept`)
  expect((await sandbox.family()).members).toMatchObject([{ name: 'Amos', status: 'active' }])
})

test('whoever pays for a family isn’t paid for, and nobody is paid for twice', async () => {
  const { esther, invite, join, appOf, family } = openFamily()
  await join()
  const invited = (phone: string) => invite(phone).catch(({ message }: Error) => message)
  expect(await invited('0710 000 004')).toBe('FAMILY_ALREADY_ADDED')
  expect(await invited('0720 000 002')).toBe('FAMILY_SELF')
  expect(await invited('0745 000 333')).toBe('FAMILY_PHONE_IS_TEEN')
  expect(await invited('0745 000 334')).toBe('FAMILY_PHONE_LEADS_A_FAMILY')
  expect(await invited('0720 000 008')).toBe('FAMILY_ALREADY_MEMBER')

  const wanted = { phone: '0712 345 678', relationship: 'other', ...LIMITS }
  await expect(appOf('newcomer')('POST', '/family/members', wanted)).rejects.toThrow(
    'FAMILY_HAS_PAYER',
  )
  // Asha accepted nothing yet when she begins to pay for somebody.
  await invite('0712 345 678')
  const asha = appOf('renter')
  const { invites } = await asha<MyFamily>('GET', '/family/me')
  await asha('POST', '/family/members', { ...wanted, phone: '0733 000 222' })
  await expect(asha('POST', `/family/invites/${invites?.[0]?.id}/accept`)).rejects.toThrow(
    'FAMILY_HAS_PEOPLE',
  )

  for (const digit of [1, 2, 3, 4]) await invite(`0799 111 22${digit}`)
  expect(await invited('0799 111 229')).toBe('FAMILY_MAX')
  expect((await family()).members).toHaveLength(6)
  await expect(
    esther('PATCH', `/family/members/${(await family()).members[1]?.id}`, { status: 'paused' }),
  ).rejects.toThrow('FAMILY_STATUS')
})

test('an approval whose payment failed can be given again; too late, the money goes back', async () => {
  const { esther, family, join, lastPrompt, call, pass, world } = openFamily()
  const daniel = await join()
  const bookAt = async (from: string, to: string) => {
    const { id } = await daniel<Booking>('POST', '/bookings', time(from, to, { daysLater: 1 }))
    await daniel('POST', `/family/bookings/${id}/pay`)
    const [request] = (await family()).requests
    return { id, request, approve: `/family/requests/${request?.id}/approve` }
  }
  const status = async (id: string) => (await daniel<Booking>('GET', `/bookings/${id}`)).status
  const answer = (how: string) => call(`/sandbox/prompts/${lastPrompt().id}`, { answer: how })

  const first = await bookAt('14:00', '15:00')
  expect(first.request).toMatchObject({
    reason: 'no_card',
    member: 'Daniel Kimani',
    listing: MPAKA,
  })
  await expect(esther('POST', first.approve, { method: 'card' })).rejects.toThrow('FAMILY_NO_CARD')
  await esther('POST', first.approve, { method: 'mpesa' })
  expect((await family()).requests).toMatchObject([{ status: 'paying' }])
  await expect(esther('POST', first.approve, { method: 'mpesa' })).rejects.toThrow('REQUEST_CLOSED')
  await answer('wrong_pin')
  expect((await family()).requests).toMatchObject([{ status: 'waiting' }])
  await esther('POST', first.approve, { method: 'mpesa' })
  await answer('paid')
  expect(await status(first.id)).toBe('confirmed')
  expect((await family()).requests).toEqual([])

  const second = await bookAt('12:00', '13:00')
  world.controls.promptsWait = true
  pass(2 * HOUR_MS - 20_000)
  await esther('POST', second.approve, { method: 'mpesa' })
  pass(30_000)
  expect(await status(second.id)).toBe('payment_failed')
  await answer('paid')
  expect(sentBack(world)).toEqual([{ to: '+254720000002', cents: lastPrompt().amountCents }])
})

test('what somebody has spent agrees in limits, statement and list, also after a refund', async () => {
  const { esther, family, join, call, world, appOf } = openFamily()
  const daniel = await join()
  await esther('POST', '/family/card')
  await call(`/sandbox/card/${[...world.cardPages.keys()].at(-1)}`, { answer: 'paid' })
  const figures = async () => {
    const { members } = await family()
    const { total_cents, people } = await esther<FamilyStatement>(
      'GET',
      '/family/statement?month=2027-01',
    )
    const { items } = await esther<{ items: FamilyActivityItem[] }>(
      'GET',
      `/family/members/${members[0]?.id}/activity`,
    )
    const own = await daniel<MyFamily>('GET', '/family/me')
    const left = items.map(({ amount_cents, refunded_cents }) => amount_cents - refunded_cents)
    return new Set([
      members[0]?.spent_this_month_cents,
      own.member?.spent_this_month_cents,
      total_cents,
      people[0]?.net_cents,
      left.reduce((sum, cents) => sum + cents, 0),
    ])
  }
  const { id, totalCharged } = await daniel<Booking>('POST', '/bookings', time('14:00', '15:00'))
  expect(await daniel('POST', `/family/bookings/${id}/pay`)).toEqual({ status: 'paid' })
  expect(await figures()).toEqual(new Set([totalCharged]))
  await appOf('owner')('POST', `/bookings/${id}/cancel`, {})
  expect(await figures()).toEqual(new Set([0]))
})

test('a teen’s account is opened with a code and consent, and closed for good', async () => {
  const sandbox = openFamily()
  const { openTeen, esther, family, world, hub, tokenOf, pass } = sandbox
  await expect(openTeen({ consent: false })).rejects.toThrow('TEEN_CONSENT_REQUIRED')
  for (const [date_of_birth, refusal] of [
    ['2014-01-13', 'TEEN_AGE'],
    ['2009-01-12', 'TEEN_AGE'],
    ['2011-02-30', 'DATE_OF_BIRTH_INVALID'],
  ]) {
    pass(HOUR_MS)
    await expect(openTeen({ date_of_birth })).rejects.toThrow(refusal)
  }
  pass(HOUR_MS)
  const kip = await openTeen()
  expect(kip.record).toMatchObject({ teen: true, handle: null })
  const signIn = () =>
    esther('POST', '/auth/login', { identifier: '0700123456', password: 'padel-2027' })
  await signIn()
  const { members } = await family()
  expect(members).toMatchObject([{ kind: 'teen', age: 15, groups: ['sports'] }])

  // Of a court that he has asked for, nothing stays held.
  const app = appWith(sandbox, kip)
  const { id } = await app<Booking>('POST', '/bookings', time('20:00', '21:00', { daysLater: 2 }))
  await app('POST', `/family/bookings/${id}/pay`)
  const heard: string[] = []
  hub.connect('live', tokenOf(kip), (event) => heard.push(event))
  await esther('DELETE', `/family/members/${members[0]?.id}`)
  expect(heard.at(-1)).toBe('live:account-closed')
  expect(world.bookings.get(id)?.status).toBe('payment_failed')
  await expect(app('GET', '/users/me')).rejects.toThrow('UNAUTHORIZED')
  await expect(signIn()).rejects.toThrow('LOGIN_INVALID')
  // His number can be used again.
  expect(withPhone(world, kip.phone)).toBeUndefined()
})

test('nobody who is paused books on the family', async () => {
  const { esther, family, join } = openFamily()
  const daniel = await join()
  const id = (await family()).members[0]?.id
  await esther('PATCH', `/family/members/${id}`, { status: 'paused' })
  const booking = await daniel<Booking>('POST', '/bookings', time('14:00', '15:00'))
  const pay = () => daniel('POST', `/family/bookings/${booking.id}/pay`)
  await expect(pay()).rejects.toThrow('FAMILY_PAUSED')
  await esther('PATCH', `/family/members/${id}`, { status: 'active' })
  await esther('PATCH', `/family/members/${id}`, {
    ...LIMITS,
    booking_limit_kes: 1000,
    over_limit: 'refuse',
  })
  expect(booking.totalCharged).toBeGreaterThan(kes(1000))
  await expect(pay()).rejects.toThrow('FAMILY_OVER_BOOKING_LIMIT')
})

test('on the sandbox’s page, relatives accept, book and ask, and a bank refuses', async () => {
  const { invite, family, press, appOf } = openFamily()
  await invite('0799 111 222')
  await press('families', '+254')
  expect((await family()).members).toMatchObject([{ status: 'active' }])

  const parent = appOf('parent')
  const waiting = async () => (await parent<FamilyAccount>('GET', '/family')).requests
  const before = (await waiting()).length
  await press('families', 'Ruth Akinyi books an hour')
  expect(await waiting()).toHaveLength(before)
  await press('families', 'Ruth Akinyi books a day')
  expect((await waiting()).at(-1)).toMatchObject({ member: 'Ruth Akinyi', reason: 'over_month' })
  await press('families', 'The card is refused')
  await press('families', 'Ruth Akinyi books an hour')
  expect((await waiting()).at(-1)).toMatchObject({ reason: 'card_failed' })
})
