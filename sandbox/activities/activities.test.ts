import type { Adventure, AdventureSummary, HostedSession } from '@/core/api/records/activity'
import type { PastTicketsPage } from '@/core/api/records/past'
import type { AdventureTicket } from '@/core/api/records/ticket'
import type { WalletSummary } from '@/core/api/records/wallet'
import { ADVENTURE_HOLD_MS, ADVENTURE_RELEASE_AFTER_MS, HOUR_MS, kes } from '@/rules'

import { answerPrompt } from '../payments/payers'
import type { Role } from '../people/seed'
import { openSandbox, termsOfTeen } from '../testClient'
import { activityId } from './named'
import { activitiesOf } from './store'

const CONTACT = {
  emergency_name: 'Mama Asha',
  emergency_phone: '0722 111 222',
  accept_waiver: true,
}

/** People around one activity, of which the next date matters. */
async function around(key: string) {
  const sandbox = openSandbox()
  const id = activityId(key)
  const detail = (role: Role) => sandbox.appOf(role)<Adventure>('GET', `/adventures/${id}`)
  const date = (await detail('renter')).sessions[0]!
  const balance = (role: Role) => sandbox.personOf(role).record.wallet_balance_cents ?? 0
  return {
    ...sandbox,
    date,
    detail,
    balance,
    join: (role: Role, body: object = {}) =>
      sandbox.appOf(role)<AdventureTicket>('POST', `/adventures/sessions/${date.id}/join`, {
        spots: 1,
        ...CONTACT,
        ...body,
      }),
    pay: async (role: Role, ticket: AdventureTicket) => {
      await sandbox.appOf(role)('POST', `/adventures/tickets/${ticket.id}/pay`, {})
      sandbox.pass(5000)
    },
    ticket: (role: Role, { id }: AdventureTicket) =>
      sandbox.appOf(role)<AdventureTicket>('GET', `/adventures/tickets/${id}`),
    host: (path = '', body?: object) =>
      sandbox.appOf('activityHost')<HostedSession>(
        body ? 'POST' : 'GET',
        `/adventures/sessions/${date.id}${path}`,
        body,
      ),
  }
}

test('activities are found by kind, the soonest or the nearest first', async () => {
  const app = openSandbox().appOf('renter')
  const soon = await app<AdventureSummary[]>('GET', '/adventures?kind=event&sort=soon')
  expect(soon.every(({ kind }) => kind === 'event')).toBe(true)
  const starts = soon.map(({ next }) => next?.startAt ?? '')
  expect(starts).toEqual([...starts].sort())
  const near = await app<AdventureSummary[]>('GET', '/adventures?sort=near&lat=-1.26&lng=36.8')
  const away = near.map(({ distance_m }) => distance_m ?? Infinity)
  expect(away).toEqual([...away].sort((a, b) => a - b))
})

test('a held place is paid from wallet and phone, let in once, and earns its host the rest', async () => {
  const hike = await around('ngong-hike')
  const held = await hike.join('renter', { spots: 2 })
  expect(held).toMatchObject({ status: 'pending_payment', totalCents: kes(2400), qr: null })
  await expect(hike.join('renter')).rejects.toThrow('ALREADY_JOINED')

  const inWallet = hike.balance('renter')
  await hike.appOf('renter')('POST', `/adventures/tickets/${held.id}/pay-wallet`)
  await hike.pay('renter', held)
  expect(hike.world.prompts.at(-1)?.amountCents).toBe(kes(2400) - inWallet)
  const { qr } = await hike.ticket('renter', held)

  await expect(hike.host('/checkin', { qr })).rejects.toThrow('ADVENTURE_CHECKIN_CLOSED')
  hike.passUntil(Date.parse(hike.date.startAt) - HOUR_MS)
  expect(await hike.host('/checkin', { qr })).toMatchObject({ alreadyCheckedIn: false, spots: 2 })
  expect(await hike.host('/checkin', { qr })).toMatchObject({ alreadyCheckedIn: true })
  await expect(hike.host('/checkin', { qr: 'zuvo:t1:made-up' })).rejects.toThrow('INVALID_TICKET')

  hike.passUntil(Date.parse(hike.date.endAt))
  const expected = async () => {
    const { pending_earnings } = await hike.appOf('activityHost')<WalletSummary>('GET', '/wallet')
    return pending_earnings.find(({ booking_ref }) => booking_ref === hike.date.id)?.amount_cents
  }
  expect(await expected()).toBe(kes(2400 - 168))
  // Its host can still look up who came; nobody else can join it.
  const isListedFor = async (role: Role) =>
    (await hike.detail(role)).sessions.some(({ id }) => id === hike.date.id)
  expect([await isListedFor('activityHost'), await isListedFor('captain')]).toEqual([true, false])
  hike.passUntil(Date.parse(hike.date.endAt) + ADVENTURE_RELEASE_AFTER_MS)
  expect(await expected()).toBeUndefined()
  expect(await isListedFor('activityHost')).toBe(false)
  const past = await hike.appOf('renter')<PastTicketsPage>('GET', '/adventures/tickets/past')
  expect(past.items[0]).toMatchObject({ ticketId: held.id, attended: true, canReview: true })
  const questions = hike.world.sent.filter(
    ({ text, route }) => text.startsWith('How was it?') && route === `/adventure/ticket/${held.id}`,
  )
  expect(questions).toHaveLength(1)
  expect((await hike.host()).hostEarningCents).toBe(kes(2400 - 168))
})

test('a full date keeps a list, and a freed place goes to the first group that fits', async () => {
  const ride = await around('night-ride')
  const first = await ride.join('renter', { spots: 2 })
  await ride.pay('renter', first)
  await expect(ride.join('captain')).rejects.toThrow('SESSION_FULL')
  const three = await ride.join('captain', { spots: 3, waitlist: true })
  const one = await ride.join('striker', { waitlist: true })
  expect(one.status).toBe('waitlisted')

  const before = ride.balance('renter')
  await ride.appOf('renter')('POST', `/adventures/tickets/${first.id}/cancel`)
  expect(ride.balance('renter') - before).toBe(kes(600))
  expect((await ride.ticket('captain', three)).status).toBe('waitlisted')
  expect((await ride.ticket('striker', one)).status).toBe('offered')
  // It is on the list of those who wait, and not yet among those who come.
  expect(await ride.host()).toMatchObject({ going: 0, waitlistPeople: [{}, { status: 'offered' }] })
  expect((await ride.detail('renter')).sessions[0]).toMatchObject({ going: 0, spotsLeft: 1 })

  // Whoever doesn't take it in time makes room for the next.
  ride.pass(2 * HOUR_MS)
  expect((await ride.ticket('striker', one)).status).toBe('expired')
})

test('while an activity is paused, nobody comes in by its waitlist', async () => {
  const ride = await around('night-ride')
  const first = await ride.join('renter', { spots: 2 })
  await ride.pay('renter', first)
  const waiting = await ride.join('striker', { waitlist: true })
  const turn = (status: 'active' | 'paused') =>
    ride.appOf('activityHost')('PATCH', `/adventures/${activityId('night-ride')}`, { status })

  await turn('paused')
  await ride.appOf('renter')('POST', `/adventures/tickets/${first.id}/cancel`)
  expect((await ride.ticket('striker', waiting)).status).toBe('waitlisted')
  await turn('active')
  expect((await ride.ticket('striker', waiting)).status).toBe('offered')
})

test('a hold that isn’t paid ends, and gives back what was', async () => {
  const hike = await around('ngong-hike')
  const held = await hike.join('renter', { spots: 2 })
  const before = hike.balance('renter')
  await hike.appOf('renter')('POST', `/adventures/tickets/${held.id}/pay-wallet`)
  expect(hike.balance('renter')).toBe(0)
  hike.pass(ADVENTURE_HOLD_MS)
  expect((await hike.ticket('renter', held)).status).toBe('expired')
  expect(hike.balance('renter')).toBe(before)
})

test('money that comes when the place is gone is told of, and stands on the ticket', async () => {
  const hike = await around('ngong-hike')
  hike.world.controls.promptsWait = true
  const held = await hike.join('captain')
  await hike.pay('captain', held)
  const before = hike.balance('captain')
  hike.pass(ADVENTURE_HOLD_MS)
  answerPrompt(hike.world, hike.world.prompts.at(-1)!, 'paid')

  expect(hike.balance('captain') - before).toBe(kes(1200))
  expect(await hike.ticket('captain', held)).toMatchObject({
    status: 'expired',
    refundCents: kes(1200),
    refundedTo: [{ to: 'wallet', cents: kes(1200) }],
  })
  expect(hike.world.sent.at(-1)).toMatchObject({
    text: expect.stringMatching(/^KES\s1,200 is in your ZUVO wallet\nTicket TK-/),
    route: '/wallet',
  })
})

test('a host who calls a date off pays everybody back', async () => {
  const hike = await around('ngong-hike')
  const ticket = await hike.join('captain', { spots: 3 })
  await hike.pay('captain', ticket)
  const before = hike.balance('captain')
  await hike.host('/cancel', { reason: 'Heavy rain forecast' })
  expect(hike.balance('captain') - before).toBe(kes(3600))
  expect((await hike.ticket('captain', ticket)).session.cancelReason).toBe('Heavy rain forecast')
  expect(hike.world.sent.at(-1)).toMatchObject({
    text: 'This date is cancelled\nNgong Hills seven peaks · Sat, 16 Jan · 06:30\nHeavy rain forecast',
    route: `/adventure/ticket/${ticket.id}`,
  })
})

test('who cancelled too late for a refund has it once the host calls the date off', async () => {
  const hike = await around('ngong-hike')
  const before = hike.balance('captain')
  const ticket = await hike.join('captain', { spots: 2 })
  await hike.pay('captain', ticket)
  hike.passUntil(Date.parse(hike.date.startAt) - 3 * HOUR_MS)
  await hike.appOf('captain')('POST', `/adventures/tickets/${ticket.id}/cancel`)
  expect(hike.balance('captain')).toBe(before)

  await hike.host('/cancel', { reason: 'Heavy rain forecast' })
  expect(hike.balance('captain') - before).toBe(kes(2400))
  expect((await hike.ticket('captain', ticket)).refundCents).toBe(kes(2400))
  expect(hike.world.sent.at(-1)).toMatchObject({
    text: expect.stringContaining('This date is cancelled'),
    route: `/adventure/ticket/${ticket.id}`,
  })
})

describe('a climb that needs four, while one is coming', () => {
  /** Three more want to come, and it is the hour at which that counts. */
  async function atTheHour({ isPaid }: { isPaid: boolean }) {
    const climb = await around('rainy-climb')
    const start = Date.parse(climb.date.startAt)
    climb.passUntil(start - 12 * HOUR_MS - 60_000)
    climb.world.controls.promptsWait = !isPaid
    const ticket = await climb.join('captain', { spots: 3 })
    await climb.pay('captain', ticket)
    climb.passUntil(start - 12 * HOUR_MS)
    return { ...climb, ticket, start }
  }

  test('goes ahead once enough have joined, also when somebody leaves later', async () => {
    const climb = await atTheHour({ isPaid: true })
    const before = climb.balance('captain')
    climb.passUntil(climb.start - 10 * 60_000)
    await climb.appOf('captain')('POST', `/adventures/tickets/${climb.ticket.id}/cancel`)
    climb.pass(60_000)
    expect(await climb.host()).toMatchObject({ status: 'scheduled', going: 1 })
    expect(climb.balance('captain')).toBe(before)
  })

  test('is called off when too few have paid in time, and its host hears of it', async () => {
    const climb = await atTheHour({ isPaid: false })
    expect(await climb.host()).toMatchObject({ status: 'cancelled' })
    expect(climb.world.sent.at(-1)).toMatchObject({
      to: climb.personOf('activityHost').phone,
      text: 'Your date is cancelled\nLukenya before breakfast · Wed, 13 Jan · 06:00\nNot enough people joined',
      route: `/adventure/session/${climb.date.id}`,
    })
  })

  test('needs nobody on a date that is added after that hour', async () => {
    const climb = await around('rainy-climb')
    const startAt = new Date(climb.world.now() + 11 * HOUR_MS).toISOString()
    const path = `/adventures/${activityId('rainy-climb')}/sessions`
    await climb.appOf('activityHost')('POST', path, { start_at: startAt })
    climb.pass(10 * HOUR_MS)
    const { sessions } = await climb.detail('renter')
    expect(sessions.find((date) => date.startAt === startAt)).toMatchObject({
      status: 'scheduled',
      going: 0,
    })
  })
})

test.each([
  ['ngong-hike', 'teen', {}, 'TOO_YOUNG'],
  ['ngong-hike', 'activityHost', {}, 'HOST_CANNOT_JOIN'],
  ['ngong-hike', 'renter', { accept_waiver: false }, 'WAIVER_REQUIRED'],
  ['ngong-hike', 'renter', { emergency_phone: '0712345678' }, 'EMERGENCY_CONTACT_NOT_YOU'],
  ['sunrise-yoga', 'renter', { use_pass: true }, 'NO_PASS_FOR_THIS_DATE'],
] as const)('%s refuses the %s with %p: %s', async (key, role, body, code) => {
  const activity = await around(key)
  await expect(activity.join(role, body)).rejects.toThrow(code)
})

describe('a teen who is welcome, where people have to be 15', () => {
  async function born(key: string, dateOfBirth: string) {
    const activity = await around(key)
    const stored = activitiesOf(activity.world).activities.get(activityId(key))!
    Object.assign(stored, { minorsWelcome: true, minAge: 15 })
    termsOfTeen(activity.world).dateOfBirth = dateOfBirth
    return activity
  }

  test('is that old on the day of the hike, or stays at home', async () => {
    const hike = await born('ngong-hike', '2012-01-16')
    expect(hike.date.startAt).toMatch(/^2027-01-16/)
    expect(await hike.join('teen')).toMatchObject({ status: 'pending_payment' })
    const tooYoung = await born('ngong-hike', '2012-01-17')
    await expect(tooYoung.join('teen')).rejects.toThrow('TOO_YOUNG')
  })

  test('is that old on the day they get a pass', async () => {
    const buy = async (dateOfBirth: string) => {
      const { appOf } = await born('sunrise-yoga', dateOfBirth)
      const path = `/family/adventures/${activityId('sunrise-yoga')}/pass`
      return appOf('teen')('POST', path, { kind: 'month' })
    }
    await expect(buy('2012-01-13')).rejects.toThrow('TOO_YOUNG')
    expect(await buy('2012-01-12')).toMatchObject({ status: 'waiting' })
  })
})

test('gifts are paid out with the event, less one fee, and go back when it is called off', async () => {
  const give = async (event: Awaited<ReturnType<typeof around>>) => {
    const body = { amount_cents: kes(2000), anonymous: true }
    await event.appOf('renter')('POST', `/adventures/${activityId('borehole')}/contribute`, body)
    event.pass(5000)
  }
  const held = await around('borehole')
  await give(held)
  const { contributions } = await held.detail('captain')
  expect(contributions?.recent).toMatchObject([{ name: 'Anonymous', amountCents: kes(2000) }])
  held.passUntil(Date.parse(held.date.endAt) + ADVENTURE_RELEASE_AFTER_MS)
  const earned = held.world.walletMoves.find(({ notes }) => notes.includes('borehole'))
  // Thirty-one tickets of KES 500 and the gift, less 5 %.
  expect(earned?.amountCents).toBe(kes(16_625))

  const calledOff = await around('borehole')
  await give(calledOff)
  const wallet = calledOff.balance('renter')
  await calledOff.host('/cancel', { reason: 'Floods' })
  expect(calledOff.balance('renter') - wallet).toBe(kes(2000))
})

describe('a cause that ZUVO looks at again', () => {
  /** The renter has given, the host has told another story since, and the payout is due. */
  async function reviewed(key: string, verdict?: object) {
    const cause = await around(key)
    const path = activityId(key)
    const gift = { amount_cents: kes(2000) }
    await cause.appOf('renter')('POST', `/adventures/${path}/contribute`, gift)
    cause.pass(5000)
    const story = { description: 'It is for my own house after all.' }
    await cause.appOf('activityHost')('PATCH', `/adventures/${path}`, story)
    const judge = (body: object) => cause.call(`/sandbox/activities/${path}/cause`, body)
    if (verdict) await judge(verdict)
    cause.passUntil(Date.parse(cause.date.endAt) + ADVENTURE_RELEASE_AFTER_MS)
    const { title } = activitiesOf(cause.world).activities.get(path)!
    const moved = (role: Role) =>
      cause.world.walletMoves
        .filter(({ notes }) => notes === title || notes.startsWith('GF-'))
        .filter(({ personId }) => personId === cause.personOf(role).id)
        .map(({ amountCents }) => amountCents)
    return { ...cause, judge, moved }
  }

  test.each([
    ['borehole', 'is paid for the tickets alone', [kes(14_725)]],
    ['school-fees', 'gets nothing', []],
  ])('%s: once that is refused, its host %s, and givers are told', async (key, _, earned) => {
    const { moved, world, personOf } = await reviewed(key, { note: 'No.' })
    expect([moved('renter'), moved('activityHost')]).toEqual([[kes(2000)], earned])
    const { phone } = personOf('renter')
    const told = world.sent.findLast(({ to, route }) => to === phone && route === '/wallet')
    expect(told?.text).toMatch(/^KES\s2,000 is in your ZUVO wallet\n.+ZUVO didn’t approve/)
  })

  test('isn’t paid out before there is an answer', async () => {
    const { moved, judge, pass, appOf } = await reviewed('borehole')
    pass(24 * HOUR_MS)
    expect([moved('renter'), moved('activityHost')]).toEqual([[], []])
    const { pending_earnings } = await appOf('activityHost')<WalletSummary>('GET', '/wallet')
    expect(pending_earnings[0]).toMatchObject({ waits_for: 'review', amount_cents: kes(16_625) })
    await judge({})
    pass(0)
    expect([moved('renter'), moved('activityHost')]).toEqual([[], [kes(16_625)]])
  })
})

test('a gift whose PIN comes after the event was called off goes back', async () => {
  const event = await around('borehole')
  event.world.controls.promptsWait = true
  const path = `/adventures/${activityId('borehole')}/contribute`
  await event.appOf('captain')('POST', path, { amount_cents: kes(2000) })
  await event.host('/cancel', {})
  const before = event.balance('captain')
  answerPrompt(event.world, event.world.prompts.at(-1)!, 'paid')
  expect(event.balance('captain') - before).toBe(kes(2000))
})

test('whoever gives again after a lost answer is asked once, and named as they chose last', async () => {
  const { appOf, pass, world, detail } = await around('borehole')
  const give = (body: object) =>
    appOf('renter')('POST', `/adventures/${activityId('borehole')}/contribute`, {
      amount_cents: kes(2000),
      ...body,
    })
  await give({ message: 'From Asha' })
  await give({ anonymous: true })
  pass(5000)
  expect(world.prompts).toHaveLength(1)
  expect((await detail('captain')).contributions?.recent).toEqual([
    { name: 'Anonymous', amountCents: kes(2000), message: null },
  ])
})

test('a fundraiser without tickets takes nothing once it has closed', async () => {
  const cause = await around('school-fees')
  const give = () =>
    cause.appOf('renter')('POST', `/adventures/${activityId('school-fees')}/contribute`, {
      amount_cents: kes(1000),
    })
  cause.passUntil(Date.parse(cause.date.startAt) - 1000)
  const wallet = cause.balance('renter')
  await give()
  // Their PIN comes a moment too late.
  cause.pass(5000)
  expect(cause.balance('renter') - wallet).toBe(kes(1000))
  expect((await cause.detail('renter')).contributions).toMatchObject({ open: false })
  await expect(give()).rejects.toThrow('SESSION_CLOSED')
})

test('a review says how it was, and no phone number', async () => {
  const hike = await around('ngong-hike')
  const renter = hike.appOf('renter')
  const been = (await renter<AdventureTicket[]>('GET', '/adventures/tickets')).find(
    ({ canReview }) => canReview,
  )!
  const rate = (comment: string) =>
    renter('POST', `/adventures/tickets/${been.id}/review`, { rating: 5, comment })
  await expect(rate('Call me on 0722 000 111')).rejects.toThrow('CONTACT_DETAILS_NOT_ALLOWED')
  await rate('Tea on the last hill.')
  expect((await hike.ticket('renter', been)).review?.comment).toBe('Tea on the last hill.')
})
