import type { Booking } from '@/core/api/records/booking'
import type { DeletionCheck } from '@/core/api/records/user'
import { DAY_MS, DELETION_BLOCKER_TEXT, DELETION_SUMMARY, kes } from '@/rules'

import { activityId } from '../activities/named'
import { datesOf } from '../activities/seats'
import { activitiesOf } from '../activities/store'
import { otherBookingId } from '../bookings/seedKinds'
import { listingId } from '../listings/place'
import { allMatches } from '../matches/matches'
import { sentBack } from '../payments/sentBack'
import { dayAfter, openSandbox, tuesdayAt } from '../testClient'
import { PASSWORD, type Role } from './seed'

const GOODBYE = { confirm: ' delete ', password: PASSWORD }

function openExit(role: Role) {
  const sandbox = openSandbox()
  const app = sandbox.appOf(role)
  const check = () => app<DeletionCheck>('GET', '/users/me/deletion')
  const blockers = async () => (await check()).blockers.map(({ code }) => code)
  const leave = (more?: object) => app('POST', '/users/me/delete', { ...GOODBYE, ...more })
  return { ...sandbox, app, check, blockers, leave }
}

test.each<[Role, string[]]>([
  ['renter', ['BOOKINGS_ACTIVE', 'DISPUTE_OPEN', 'WALLET_NOT_EMPTY']],
  // Owes for having been late.
  ['latecomer', ['BOOKINGS_ACTIVE']],
  ['parent', ['BOOKINGS_ACTIVE', 'TEEN_PAYER']],
  ['keeper', ['TICKETS_UPCOMING']],
  ['activityHost', ['WALLET_NOT_EMPTY', 'EVENTS_UPCOMING', 'TEAM_CAPTAIN']],
  ['manager', ['LEAGUE_RUNNING']],
  ['approver', ['COMPANY_ADMIN']],
  // His company has nobody else in it.
  ['photographer', ['BOOKINGS_ACTIVE', 'EARNINGS_PENDING', 'WALLET_NOT_EMPTY']],
])('what keeps the account of the %s', async (role, codes) => {
  const { blockers, leave, personOf } = openExit(role)
  expect(await blockers()).toEqual(codes)
  await expect(leave()).rejects.toThrow('ACCOUNT_HAS_OPEN_ITEMS')
  expect(personOf(role).closedAt).toBeUndefined()
})

test('money has to leave first, but for less than a shilling', async () => {
  const { app, check, blockers, leave, personOf, pass } = openExit('newcomer')
  personOf('newcomer').record.wallet_balance_cents = kes(120) + 56
  expect(await check()).toMatchObject({
    wallet_balance_cents: 12_056,
    blockers: [{ code: 'WALLET_NOT_EMPTY', text: DELETION_BLOCKER_TEXT.WALLET_NOT_EMPTY }],
  })
  personOf('newcomer').record.phone_verified = true
  await app('POST', '/wallet/withdraw', { amount_cents: kes(120), closing: true })
  expect(await blockers()).toEqual(['PAYOUT_IN_PROGRESS'])
  pass(6000)
  expect(await blockers()).toEqual([])
  await leave()
})

test('a wallet below zero is settled first', async () => {
  const { check, leave, personOf } = openExit('striker')
  const { record } = personOf('striker')
  record.wallet_balance_cents = -kes(300) - 56
  const text = 'Your ZUVO wallet is KES 300 below zero. Write to us to settle it.'
  expect((await check()).blockers).toEqual([{ code: 'WALLET_BELOW_ZERO', text }])
  await expect(leave()).rejects.toThrow('ACCOUNT_HAS_OPEN_ITEMS')
  record.wallet_balance_cents = -56
  await leave()
})

test('a deleted account is nobody’s, and its owner can come again as somebody new', async () => {
  const { appOf, fetch, hub, leave, personOf, tokenOf, world } = openExit('striker')
  const juma = personOf('striker')
  const heard: string[] = []
  hub.connect('live', tokenOf(juma), (event) => heard.push(event))
  await expect(leave({ confirm: 'remove' })).rejects.toThrow('CONFIRM_WORD_REQUIRED')
  await expect(leave({ password: 'no' })).rejects.toThrow('PASSWORD_INCORRECT')
  expect(heard).toEqual([])

  await leave()
  expect(heard.at(-1)).toBe('live:account-closed')
  await expect(leave()).rejects.toThrow('UNAUTHORIZED')
  const asha = appOf('renter')
  await expect(asha('GET', '/wall/users/juma_nine')).rejects.toThrow('PROFILE_UNAVAILABLE')
  expect(await asha('GET', '/users/handle-available?handle=juma_nine')).toMatchObject({
    available: false,
  })
  // Others keep what he was part of, without his name.
  const played = allMatches(world).filter(({ squads }) => JSON.stringify(squads).includes(juma.id))
  expect(played.length).toBeGreaterThan(0)
  for (const { id } of played.slice(0, 3)) {
    const match = JSON.stringify(await asha('GET', `/matches/${id}`))
    expect(match).toContain('Deleted user')
    expect(match).not.toContain('Juma Hamisi')
  }

  const call = async (path: string, body: object) => {
    const reply = await fetch(
      new Request(`http://sandbox/v1/auth/${path}`, { method: 'POST', body: JSON.stringify(body) }),
    )
    return { status: reply.status, ...(await reply.json()) }
  }
  const login = { identifier: '0710000002', password: PASSWORD }
  expect(await call('login', login)).toMatchObject({ error: 'LOGIN_INVALID' })
  const { phone } = juma
  const applicant = { name: 'Juma H', full_name: 'Juma H', phone, email: 'juma@example.com' }
  await call('register/start', applicant)
  const otp = world.sent.findLast(({ to }) => to === phone)?.code
  expect(await call('register', { ...applicant, otp, password: 'nairobi2027' })).toMatchObject({
    status: 200,
  })
  const again = [...world.people.values()].at(-1)
  expect(again?.record).toMatchObject({ full_name: 'Juma H', wallet_balance_cents: 0 })
  expect(again?.id).not.toBe(juma.id)
})

test('a pass that runs keeps its host, and goes with whoever has paid for it', async () => {
  const { app, appOf, blockers, leave, personOf, pass, world } = openExit('newcomer')
  const yoga = activitiesOf(world).activities.get(activityId('sunrise-yoga'))!
  yoga.hostId = personOf('newcomer').id
  for (const date of datesOf(world, yoga.id)) date.status = 'cancelled'
  expect(await blockers()).toEqual([])

  const juma = appOf('striker')
  const lost = async () =>
    (await juma<DeletionCheck>('GET', '/users/me/deletion')).summary.removed.at(-1)
  await juma('POST', `/adventures/${yoga.id}/pass`, { pack: true })
  expect(await lost()).toBe(DELETION_SUMMARY.removed.at(-1))
  pass(5000)
  expect(await lost()).toMatch(`Your class pack for ${yoga.title}, which runs until`)
  expect(await blockers()).toEqual(['EVENTS_UPCOMING'])
  await expect(leave()).rejects.toThrow('ACCOUNT_HAS_OPEN_ITEMS')

  await app('PATCH', `/adventures/${yoga.id}`, { status: 'ended' })
  await leave()
})

test('visits to a gym that are paid for keep nobody once they can’t be cancelled, but are lost', async () => {
  const { blockers, book, check, leave, passUntil, personOf, movedBy, world } = openExit('newcomer')
  const tomorrow = { listing_id: listingId('brookside-gym'), date: dayAfter(1), people: 1 }
  const pack = await book('newcomer', tomorrow, '/bookings/pack')
  expect(await blockers()).toEqual(['BOOKINGS_ACTIVE'])
  passUntil(tuesdayAt('00:00', 1))
  expect(await blockers()).toEqual([])
  expect((await check()).summary.removed.at(-1)).toMatch('Your visit pack for Brookside Gym, which')
  await leave()

  passUntil(Date.parse(pack.endDatetime) + DAY_MS)
  const { ownerPayout } = world.bookings.get(pack.id)!
  expect(movedBy(pack)).toEqual({ renter: 0, owner: ownerPayout })
  expect(personOf('newcomer').record.full_name).toBe('Deleted user')
})

test('what somebody hosted ends with their account, and so does a pass they were about to pay', async () => {
  const { app, leave, personOf, pass, world } = openExit('newcomer')
  const { phone, record } = personOf('newcomer')
  record.wallet_balance_cents = kes(500)
  const { activities } = activitiesOf(world)
  const hike = activities.get(activityId('ngong-hike'))!
  hike.hostId = personOf('newcomer').id
  for (const date of datesOf(world, hike.id)) date.status = 'cancelled'
  const yoga = `/adventures/${activityId('sunrise-yoga')}/pass`
  await app('POST', `${yoga}/wallet`, { pack: true })
  await app('POST', yoga, { pack: true })
  await leave()
  expect(hike.status).toBe('ended')
  pass(5000)
  const [prompt] = world.prompts
  expect(prompt).toMatchObject({ answer: 'paid', phone })
  // What the wallet had paid, and what the prompt brought too late.
  expect(sentBack(world)).toEqual([
    { to: phone, cents: kes(500) },
    { to: phone, cents: prompt?.amountCents },
  ])
})

test('a host’s places go, and others keep what they booked there without the host’s name', async () => {
  const { app, appOf, fetch, leave, personOf, world } = openExit('photographer')
  const peter = personOf('photographer')
  const asha = appOf('renter')
  const booked = otherBookingId('portrait')
  const { listingId } = await asha<Booking>('GET', `/bookings/${booked}`)
  const thread = await asha<{ id: string }>('POST', '/chat/threads', {
    kind: 'booking',
    id: booked,
  })
  await app('POST', `/chat/threads/${thread.id}/messages`, { content: 'See you on Saturday!' })
  await app('POST', `/bookings/${booked}/cancel`)
  world.bookings.delete(otherBookingId('delivery'))
  peter.record.wallet_balance_cents = 0
  const kept = async () => {
    const answers = ['/bookings', `/bookings/${booked}`, '/notifications', '/chat/threads']
    const { path } = await asha<{ path: string }>('GET', `/bookings/${booked}/invoice-link`)
    const receipt = await fetch(new Request(`http://sandbox${path}`))
    const texts = await Promise.all(answers.map((path) => asha('GET', path)))
    return [...texts.map((text) => JSON.stringify(text)), await receipt.text()]
  }
  for (const text of await kept()) expect(text).toContain('Musyoka')

  await leave()
  for (const text of await kept()) {
    expect(text).toContain('Deleted user')
    expect(text).not.toMatch(/Musyoka|See you on Saturday/)
  }
  expect(await asha('GET', `/bookings/${booked}`)).toMatchObject({
    listing: { title: 'Photography' },
    owner: { fullName: 'Deleted user' },
  })
  await expect(asha('GET', `/listings/${listingId}`)).rejects.toThrow()
  const late = asha('POST', `/chat/threads/${thread.id}/messages`, { content: 'Are you there?' })
  await expect(late).rejects.toThrow('BLOCKED')
  expect(peter).toMatchObject({ email: null, record: { full_name: 'Deleted user', handle: null } })
})
