/*
 * Checks that money goes back to whoever paid it, whatever was bought and however it was paid.
 * `THINGS` describes each purchase with the same few functions, `PAYERS` says who pays and how,
 * and `CASES` crosses the two. Balances of all people, companies and family cards are taken before
 * and after an event, and the difference is compared as a whole, so money that turns up in a wrong
 * wallet fails the test too. The later tests cover deposits, a host's rate for companies, and
 * shared payments.
 */
import type { Adventure } from '@/core/api/records/activity'
import type { Booking } from '@/core/api/records/booking'
import type { MyCompany } from '@/core/api/records/company'
import { HOUR_MS, kes } from '@/rules'

import { activityId } from '../activities/named'
import { activitiesOf } from '../activities/store'
import { letIn } from '../bookings/checkIn'
import { hostGets } from '../bookings/price'
import { companyId } from '../companies/seed'
import { recordsOf } from '../condition/records'
import { idOf } from '../ids'
import { listingId } from '../listings/place'
import type { Role } from '../people/seed'
import {
  appWith,
  dayAfter,
  openSandbox,
  openToTeens,
  termsOfTeen,
  time,
  tuesdayAt,
} from '../testClient'
import { sentBack } from './sentBack'

/** Everybody may pay anywhere, as much as they like. */
function openMarket() {
  const sandbox = openSandbox()
  const { world, personOf } = sandbox
  for (const place of world.listings.values()) openToTeens(place)
  Object.assign(termsOfTeen(world), { bookingLimitCents: null, monthlyLimitCents: null })
  // The companies get ample money and no monthly limit. With `feeBackBps` at 0 they get no part of
  // ZUVO's fee back at once, which would make their payments smaller than the price.
  for (const company of world.companies.values()) {
    Object.assign(company, {
      walletCents: kes(500_000),
      monthlyLimitCents: null,
      feeBackBps: 0,
    })
    for (const member of company.members) member.bookingLimitCents = kes(100_000)
  }
  for (const role of ['keeper', 'approver'] as const) {
    // KES 333 in the wallet pays only a part of anything dearer, so the rest is left for M-Pesa
    // and both ways are used in one case.
    Object.assign(personOf(role).record, {
      licence_status: 'verified',
      wallet_balance_cents: 33_300,
    })
  }
  // Adds up everything that went back to a phone, as one refund may come in several parts.
  const sentTo = (phone: string) =>
    sentBack(world)
      .filter(({ to }) => to === phone)
      .reduce((sum, { cents }) => sum + cents, 0)
  /** What is in the wallets of all people and companies, or has gone back to a family’s card. */
  const inWallets = () =>
    new Map([
      ...[...world.families.keys()].map(
        (id) => [`card of ${id}`, sentTo(world.people.get(id)!.phone)] as const,
      ),
      ...[...world.people].map(
        ([id, { record }]) => [id, record.wallet_balance_cents ?? 0] as const,
      ),
      ...[...world.companies].map(([id, { walletCents }]) => [id, walletCents] as const),
    ])
  return {
    ...sandbox,
    inWallets,
    /** What has come into each wallet since, less what has gone out. */
    movedSince: (before: Map<string, number>) =>
      Object.fromEntries(
        [...inWallets()].flatMap(([id, cents]) => {
          // A wallet that is new since counts from 0. Those that didn't change are left out, so an
          // expected result names only who gained or lost.
          const moved = cents - (before.get(id) ?? 0)
          return moved === 0 ? [] : [[id, moved]]
        }),
      ),
  }
}
type Market = ReturnType<typeof openMarket>

/**
 * `time` sets the start five days on; the end it gives is then replaced by one two days later.
 */
const CAR = {
  ...time('10:00', '10:00', { place: listingId('silver-saloon'), daysLater: 5 }),
  end: new Date(tuesdayAt('10:00', 7)).toISOString(),
}
const PORTRAIT = {
  listing_id: listingId('musyoka-photos'),
  item_id: idOf('item:portrait'),
  start: new Date(tuesdayAt('14:00', 8)).toISOString(),
}
const atTheGym = { listing_id: listingId('brookside-gym'), date: dayAfter(5), people: 1 }
const YOGA = activityId('sunrise-yoga')

/** Where each thing is held, and where each payer is asked for its money. */
const booking = (path: string, wanted: object) => ({
  /** When the host cancels, ZUVO makes up for the card company’s fee, too. */
  withCardFee: true,
  // Reserves without paying, and gives the id that the other functions need.
  hold: async ({ appOf }: Market, role: Role) =>
    (await appOf(role)<Booking>('POST', path, wanted)).id,
  ways: (id: string) => ({
    wallet: `/payments/bookings/${id}/wallet`,
    mpesa: `/payments/bookings/${id}/initiate`,
    company: `/bookings/${id}/pay-company`,
    family: `/family/bookings/${id}/pay`,
  }),
  // For an appointment only the deposit is asked for at first. With 4,000 in all and 2,000 of it
  // due later, the price to compare with is 2,000.
  recordOf: ({ world }: Market, id: string) => {
    const { totalCharged, balanceDue = 0, inside } = world.bookings.get(id)!
    return { priceCents: totalCharged - balanceDue, payments: inside.payments }
  },
  // The host calls it off, not the renter, so that the whole payment is owed back. The host is
  // found through the booking, since each thing has another one.
  callOff: ({ world, ...sandbox }: Market, id: string) => {
    const host = world.people.get(world.bookings.get(id)!.ownerId)!
    return appWith({ world, ...sandbox }, host)('POST', `/bookings/${id}/cancel`, {})
  },
})

/**
 * Ending the activity calls off its tickets and its packs alike, so both use this.
 */
const endYoga = ({ appOf }: Market) =>
  appOf('activityHost')('PATCH', `/adventures/${YOGA}`, { status: 'ended' })

const ticket = {
  withCardFee: false,
  hold: async ({ appOf }: Market, role: Role) => {
    const { sessions } = await appOf(role)<Adventure>('GET', `/adventures/${YOGA}`)
    const contact = { emergency_name: 'Mama Asha', emergency_phone: '0722 111 222' }
    const body = { spots: 1, accept_waiver: true, ...contact }
    const path = `/adventures/sessions/${sessions[2]!.id}/join`
    return (await appOf(role)<{ id: string }>('POST', path, body)).id
  },
  ways: (id: string) => ({
    wallet: `/adventures/tickets/${id}/pay-wallet`,
    mpesa: `/adventures/tickets/${id}/pay`,
    company: `/adventures/tickets/${id}/pay-company`,
    family: `/family/tickets/${id}/pay`,
  }),
  // Read from the store and not over the API, to have the single payments with who made them.
  recordOf: ({ world }: Market, id: string) => {
    const { totalCents, payments } = activitiesOf(world).tickets.get(id)!
    return { priceCents: totalCents, payments }
  },
  callOff: endYoga,
}

const pack = {
  withCardFee: false,
  // There is nothing to reserve for a pack: it comes into being when it's paid. The id of the
  // activity stands in, and `ways` ignores it.
  hold: async () => YOGA,
  ways: () => ({
    wallet: `/adventures/${YOGA}/pass/wallet`,
    mpesa: `/adventures/${YOGA}/pass`,
    company: `/adventures/${YOGA}/pass/pay-company`,
    family: `/family/adventures/${YOGA}/pass`,
  }),
  recordOf: ({ world }: Market) => {
    // Takes the pack made last, which is the one this case bought, as each case has a market of
    // its own.
    const { totalCents, payments } = [...activitiesOf(world).passes.values()].at(-1)!
    return { priceCents: totalCents, payments }
  },
  callOff: endYoga,
}

const THINGS = {
  'an hour': booking('/bookings', time('14:00', '15:00', { daysLater: 5 })),
  'a car for two days': booking('/bookings', CAR),
  'three nights': booking('/bookings/stays', {
    listing_id: listingId('riverside-flat'),
    check_in: dayAfter(6),
    check_out: dayAfter(9),
    guests: 2,
  }),
  'the deposit for an appointment': booking('/bookings/services', PORTRAIT),
  'a day at the gym': booking('/bookings/day-pass', atTheGym),
  'a month at the gym': booking('/bookings/membership', atTheGym),
  'ten visits to the gym': booking('/bookings/pack', atTheGym),
  'a ticket': ticket,
  'a pack of classes': pack,
}

type Way = 'wallet' | 'mpesa' | 'company' | 'family'
/**
 * `only` is matched against the names in `THINGS`, so renaming one can drop it from the teen's
 * cases without any test failing.
 */
const PAYERS: { role: Role; ways: Way[]; only?: RegExp }[] = [
  { role: 'keeper', ways: ['wallet', 'mpesa'] },
  { role: 'approver', ways: ['company'] },
  { role: 'teen', ways: ['family'], only: /hour|gym|ticket|classes/ },
]

/**
 * Nine things for each of the first two payers and six for the teen make 24 cases.
 */
const CASES = Object.entries(THINGS).flatMap(([name, thing]) =>
  PAYERS.filter(({ only }) => !only || only.test(name)).map(({ role, ways }) => ({
    name,
    thing,
    role,
    ways,
    how: ways.join(' and '),
  })),
)

test.each(CASES)(
  '$name paid by $how: called off, each has back what they paid',
  async ({ thing, role, ways }) => {
    const market = openMarket()
    const id = await thing.hold(market, role)
    // The order counts: the wallet gives what it has first, and M-Pesa is asked for what is left.
    for (const way of ways) {
      // One body serves all routes: the company's needs `company_id`, and the one for packs needs
      // `kind`.
      await market.appOf(role)('POST', thing.ways(id)[way], {
        company_id: companyId('freight'),
        kind: 'pack',
      })
    }
    // Gives the prompts time to be answered by themselves. Payments read any earlier could lack
    // the part from M-Pesa.
    market.pass(5000)
    const { priceCents, payments } = thing.recordOf(market, id)
    const paid: Record<string, number> = {}
    let feeCents = 0
    for (const { by, companyId: company, payerId, amountCents, cardFeeCents = 0 } of payments) {
      // Builds the same keys as `inWallets`, so the two can be compared. The company comes first,
      // since its money isn't that of the person who pressed the button.
      const payer = company ?? (by === 'family' ? `card of ${payerId}` : (payerId ?? ''))
      // The card's fee is owed back only where the thing says so; elsewhere it's left out of both
      // sums.
      if (thing.withCardFee) feeCents += cardFeeCents
      paid[payer] = (paid[payer] ?? 0) + amountCents + (thing.withCardFee ? cardFeeCents : 0)
    }
    // One entry means one payer, even with two payments: 33,300 from the wallet and 66,700 by
    // M-Pesa add up to a single 100,000.
    expect(Object.values(paid)).toEqual([priceCents + feeCents])

    // Taken after paying, so that only what calling off moves is seen. Payments by M-Pesa are
    // expected back in the wallet.
    const before = market.inWallets()
    await thing.callOff(market, id)
    expect(market.movedSince(before)).toEqual(paid)
  },
)

test.each(CASES.filter(({ role }) => role === 'teen'))(
  'a teen’s own money doesn’t pay for $name',
  async ({ thing }) => {
    const market = openMarket()
    const { hold, ways } = thing
    // The thing is held first, so that the refusal is about who pays and not about something that
    // isn't there.
    const { wallet, mpesa } = ways(await hold(market, 'teen'))
    const teen = market.appOf('teen')
    await expect(teen('POST', wallet, { kind: 'pack' })).rejects.toThrow('TEEN_NOT_ALLOWED')
    await expect(teen('POST', mpesa, { kind: 'pack' })).rejects.toThrow('TEEN_NOT_ALLOWED')
  },
)

test('a deposit goes back to the company that paid it, not to who paid for another day', async () => {
  const market = openMarket()
  const app = market.appOf('approver')
  const { id, depositAmount } = await app<Booking>('POST', '/bookings', CAR)
  const company = companyId('freight')
  await app('POST', `/bookings/${id}/pay-company`, { company_id: company })
  // The person sees no held deposit of their own, because the company paid it.
  expect(await app('GET', '/wallet')).toMatchObject({ held_deposits: [] })

  const car = market.world.bookings.get(id)!
  // The car has to be let in at its start and be still out an hour before its end for the
  // extension to make sense. The order of these steps follows a real rental.
  market.passUntil(Date.parse(car.startDatetime))
  letIn(market, car)
  market.passUntil(Date.parse(car.endDatetime) - HOUR_MS)
  // One more day, paid apart from the company's payment. It mustn't change where the deposit goes.
  await app('POST', `/bookings/${id}/extend`, { minutes: 24 * 60 })
  market.pass(5000)
  // Stands for a signed return with only the fields that are needed here; the cast gets it past
  // the full type. It has to be stored before the rental is ended.
  const signed = { signed: true, inside: { takenAt: market.world.now() } } as never
  recordsOf(market.world).set(id, { return: signed })
  await app('POST', `/bookings/${id}/end`, {})

  // Read from the live booking after its end, when the release time is known. Stopping a
  // millisecond early shows that the deposit and the owner's payout both move at that very moment.
  market.passUntil(Date.parse(car.fundsReleaseAt ?? '') - 1)
  const before = market.inWallets()
  market.pass(1)
  expect(market.movedSince(before)).toEqual({
    [company]: depositAmount,
    [car.ownerId]: car.ownerPayout,
  })
})

test('half of the price from a host’s rate is half of each payment, and counts for no limit', async () => {
  const market = openMarket()
  // 5,000 basis points are 50%.
  const rate = { company_ref: 'CO-4D1E07', discount_bps: 5000, listing_ids: [] }
  await market.appOf('photographer')('POST', '/owner/company-rates', rate)
  const app = market.appOf('approver')
  const company = companyId('freight')
  const before = market.inWallets()
  const spent = async () =>
    (await app<MyCompany[]>('GET', '/companies/mine'))[0]?.spentThisMonthCents

  const {
    id,
    totalCharged,
    balanceDue = 0,
  } = await app<Booking>('POST', '/bookings/services', PORTRAIT)
  await app('POST', `/bookings/${id}/pay-company`, { company_id: company })
  // Of 8,000 with 4,000 due later, 4,000 are asked for now and the company is out 2,000.
  const depositCents = (totalCharged - balanceDue) / 2
  expect(market.movedSince(before)).toEqual({ [company]: -depositCents })
  // The month already counts half of the full price, with the balance that isn't paid yet in it:
  // 4,000 in that example, though only 2,000 have gone.
  expect(await spent()).toBe(totalCharged / 2)

  // Two days before, the company pays the rest.
  market.passUntil(Date.parse(PORTRAIT.start) - 60 * HOUR_MS)
  expect(market.inWallets().get(company)).toBe(kes(500_000) - totalCharged / 2)
  // Paying the balance takes the money but adds nothing to the month, as it was counted from the
  // start.
  expect(await spent()).toBe(totalCharged / 2)
})

test('who keeps a deposit for want of the balance has no more of it than a company paid', async () => {
  const market = openMarket()
  const rate = { company_ref: 'CO-4D1E07', discount_bps: 5000, listing_ids: [] }
  await market.appOf('photographer')('POST', '/owner/company-rates', rate)
  const app = market.appOf('approver')
  const company = companyId('freight')
  const before = market.inWallets()
  const { id } = await app<Booking>('POST', '/bookings/services', PORTRAIT)
  await app('POST', `/bookings/${id}/pay-company`, { company_id: company })
  // What left the company is below 0, so the sign is turned. With the rate this is half of the
  // deposit.
  const paidCents = -(market.movedSince(before)[company] ?? 0)

  // Suspended only after it paid the deposit, so that the balance can't be collected and the
  // booking is cancelled.
  market.world.companies.get(company)!.status = 'suspended'
  market.passUntil(Date.parse(PORTRAIT.start) - HOUR_MS)
  const booking = market.world.bookings.get(id)!
  expect(booking.status).toBe('cancelled_renter')
  // The host's share is worked out from what really came in. Taking the deposit at its full price
  // would give them money that nobody had paid.
  expect(booking.ownerPayout).toBe(hostGets(booking, paidCents))
})

test('a company adds only what is still due when the person has paid more than was agreed', async () => {
  const market = openMarket()
  const { id: bookerId, record } = market.personOf('booker')
  // An exact sum, all of which goes into the booking below.
  record.wallet_balance_cents = kes(1000)
  const app = market.appOf('booker')
  const { id, totalCharged } = await app<Booking>(
    'POST',
    '/bookings',
    time('14:00', '15:00', { daysLater: 5 }),
  )
  const before = market.inWallets()
  const company = companyId('studio')
  const asked = { company_id: company, cost_centre: 'Sales', co_pay: true }
  const { coPay } = await app<{ coPay: { youPayCents: number } }>(
    'POST',
    `/bookings/${id}/pay-company`,
    asked,
  )
  // The person pays this on top of the part they agreed to, before the company has added its own.
  await app('POST', `/payments/bookings/${id}/wallet`)
  market.pass(5000)
  // The agreed part comes out of none of these wallets, so it shows only in the company's sum. For
  // a price of 3,000 with 500 agreed and 1,000 from the wallet, the company adds 1,500.
  expect(market.movedSince(before)).toEqual({
    [bookerId]: -kes(1000),
    [company]: -(totalCharged - coPay.youPayCents - kes(1000)),
  })
})
