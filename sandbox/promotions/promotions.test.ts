import type { Adventure, AdventureSummary } from '@/core/api/records/activity'
import type { SponsoredListing } from '@/core/api/records/listing'
import type { Promotion, PromotionOptions } from '@/core/api/records/promotion'
import { DAY_MS, kes, MINUTE_MS } from '@/rules'

import { activityId } from '../activities/named'
import { activitiesOf } from '../activities/store'
import type { Role } from '../people/seed'
import { openSandbox, PITCH, time } from '../testClient'

const SLOTS = '/promotions/slots?group=sports&lat=-1.2676&lng=36.8108&radius_km=5'

function open() {
  const sandbox = openSandbox()
  const { world, appOf } = sandbox
  const owner = appOf('owner')
  return {
    ...sandbox,
    owner,
    ownerPerson: sandbox.personOf('owner'),
    options: () => owner<PromotionOptions>('GET', `/promotions/listing/${PITCH}`),
    start: (body: object) =>
      owner<{ payment?: { attempt_id: string } }>('POST', '/promotions', {
        listing_id: PITCH,
        ...body,
      }),
    mine: async (kind: Promotion['kind']) =>
      (await owner<Promotion[]>('GET', '/promotions/mine')).find(
        (one) => one.kind === kind && one.listingId === PITCH,
      )!,
    sponsored: () => appOf('renter')<SponsoredListing[]>('GET', SLOTS),
    tapAs: async (role: Role) => {
      const card = (await appOf(role)<SponsoredListing[]>('GET', SLOTS)).find(
        ({ id }) => id === PITCH,
      )
      const events = [{ promotion_id: card?.promotion_id, kind: 'tap' }]
      await appOf(role)('POST', '/promotions/events', { events })
    },
    pay: (attemptId?: string) => {
      const prompt = world.prompts.find(({ id }) => id === attemptId)!
      Object.assign(prompt, { status: 'answered', answer: 'paid' })
      world.onPromptAnswered.forEach((hear) => hear(prompt))
    },
  }
}

test('a Featured place comes first once it is paid, and is paid once', async () => {
  const { start, sponsored, options, mine, pay, pass, ownerPerson, world } = open()
  world.controls.promptsWait = true
  const week = { kind: 'featured', weeks: 1, pay_with: 'mpesa' }
  const first = await start(week)
  expect((await mine('featured')).status).toBe('pending_payment')
  pass(MINUTE_MS + 1)
  const second = await start(week)
  pay(first.payment?.attempt_id)
  expect((await sponsored())[0]?.id).toBe(PITCH)
  expect(await mine('featured')).toMatchObject({
    status: 'active',
    weeks: 1,
    priceCents: kes(1000),
  })

  // The second prompt was still on the phone.
  const before = ownerPerson.record.wallet_balance_cents ?? 0
  pay(second.payment?.attempt_id)
  expect(ownerPerson.record.wallet_balance_cents).toBe(before + kes(1000))
  await expect(start(week)).rejects.toThrow('ALREADY_PROMOTED')

  pass(7 * DAY_MS)
  expect((await options()).running.filter(({ kind }) => kind === 'featured')).toEqual([])
})

test('the top spots of an area are few, and earnings pay only what they cover', async () => {
  const { start, addPlace, ownerPerson, options } = open()
  const other = (name: string) =>
    start({ listing_id: addPlace(name, {}), kind: 'featured', weeks: 1, pay_with: 'wallet' })
  ownerPerson.record.wallet_balance_cents = kes(2500)
  await other('one')
  await other('two')
  expect(ownerPerson.record.wallet_balance_cents).toBe(kes(500))
  expect((await options()).featured?.slotsLeft).toBe(0)
  await expect(other('three')).rejects.toThrow('FEATURED_SOLD_OUT')
})

test('Boost takes its part of the payout of bookings that its card has brought', async () => {
  const { start, tapAs, book, mine, appOf } = open()
  await start({ kind: 'boost', boost_bps: 1000 })
  const plain = await book('captain', time('14:00', '15:00'))
  await tapAs('renter')
  const booking = await book('renter', time('16:00', '17:00'))
  const feeCents = booking.baseAmount / 10
  expect(plain.ownerPayout - booking.ownerPayout).toBe(feeCents)
  const brought = { bookings: 1, bookedCents: booking.baseAmount, boostFeesCents: feeCents }
  expect(await mine('boost')).toMatchObject(brought)

  await appOf('renter')('POST', `/bookings/${booking.id}/cancel`, {})
  expect(await mine('boost')).toMatchObject({ bookings: 0, boostFeesCents: 0 })
})

test('by the tap, each person of a day costs once, and the card rests at the daily limit', async () => {
  const { start, tapAs, mine, ownerPerson, pass, sponsored } = open()
  ownerPerson.record.wallet_balance_cents = kes(1000)
  await start({ kind: 'cpc', bid_kes: 100, daily_kes: 200 })
  for (const role of ['renter', 'renter', 'captain'] as const) await tapAs(role)
  expect(await mine('cpc')).toMatchObject({ taps: 3, chargedTaps: 2, spentTodayCents: kes(200) })
  expect(ownerPerson.record.wallet_balance_cents).toBe(kes(800))
  expect((await sponsored()).some(({ id }) => id === PITCH)).toBe(false)

  pass(DAY_MS)
  expect((await sponsored())[0]?.id).toBe(PITCH)
})

test('an event is featured until it starts, and Boost is paid from its tickets', async () => {
  const { world, appOf } = open()
  const host = appOf('activityHost')
  const event = activitiesOf(world).activities.get(activityId('borehole'))!
  event.photos = Array.from({ length: 3 }, () => event.photos[0]!)
  const path = `/promotions/activity/${event.id}`
  const { featured } = await host<PromotionOptions>('GET', path)
  const renter = appOf('renter')
  const { sessions } = await renter<Adventure>('GET', `/adventures/${event.id}`)
  expect(featured).toMatchObject({ perEvent: true, endsAt: sessions[0]?.startAt })

  await host('POST', '/promotions', { adventure_id: event.id, kind: 'boost', boost_bps: 500 })
  const [card] = await renter<AdventureSummary[]>('GET', '/promotions/activity-slots?kind=event')
  expect(card?.id).toBe(event.id)
  const events = [{ promotion_id: card?.promotionId, kind: 'tap' }]
  await renter('POST', '/promotions/events', { events })
  const ticket = await renter<{ id: string }>(
    'POST',
    `/adventures/sessions/${sessions[0]?.id}/join`,
    { spots: 1 },
  )
  await renter('POST', `/adventures/tickets/${ticket.id}/pay-wallet`)
  const [promotion] = await host<Promotion[]>('GET', '/promotions/mine')
  expect(promotion).toMatchObject({ bookings: 1, bookedCents: event.priceCents })
  expect(promotion?.boostFeesCents).toBe(Math.floor((event.priceCents * 0.05) / 100) * 100)
})

test('a date called off keeps its host from promoting only if somebody was going', async () => {
  const { appOf, world } = open()
  const [host, renter] = [appOf('activityHost'), appOf('renter')]
  const id = activityId('sunrise-yoga')
  activitiesOf(world).activities.get(id)!.reviews = []
  const { sessions } = await renter<Adventure>('GET', `/adventures/${id}`)
  const [empty, booked] = sessions.map((date) => `/adventures/sessions/${date.id}`)
  const problem = async () =>
    (await host<PromotionOptions>('GET', `/promotions/activity/${id}`)).problem
  await host('POST', `${empty}/cancel`, {})
  expect(await problem()).toBeNull()

  const contact = { emergency_name: 'Mama Asha', emergency_phone: '0722 111 222' }
  const body = { spots: 1, accept_waiver: true, ...contact }
  const ticket = await renter<{ id: string }>('POST', `${booked}/join`, body)
  await renter('POST', `/adventures/tickets/${ticket.id}/pay-wallet`)
  await host('POST', `${booked}/cancel`, {})
  expect(await problem()).toBe('RECENT_OWNER_CANCELLATION')
})
