/*
 * Checks what offers do to prices, badges and bookings, and when they end. Each test opens a
 * sandbox of its own, acts in it through the API as owner, renter or somebody else, and compares
 * quotes, listings and stored records. Price rules and some expectations go straight to the
 * world's records. Prices are mostly compared with a quote taken earlier in the same test, so the
 * usual price of a place may change without breaking them.
 */
import type { Booking } from '@/core/api/records/booking'
import type { Listing, ListingSummary, ServiceMenu } from '@/core/api/records/listing'
import type { ListingOffers } from '@/core/api/records/offer'
import type { BookingQuote } from '@/core/api/records/quote'
import { DAY_MS, kes, type PriceRule } from '@/rules'

import { addManager, dayAfter, openSandbox, time, tuesdayAt } from '../testClient'
import { listingId } from './place'
import type { StoredListing } from './records'

const HOME: Partial<StoredListing> = { category: 'stays_house', pricePerDay: kes(9000) }
/**
 * The hourly price has to be null: sellsTime says yes to whatever has one, and the cheaper hours
 * would then be announced for passes too.
 */
const PASSES: Partial<StoredListing> = {
  category: 'sports_gym',
  pricePerHour: null,
  pricePerDay: kes(800),
  dayPassPrice: kes(800),
}

/**
 * searchFrom refuses a search that lacks one of these three.
 */
const HERE = 'lat=-1.2676&lng=36.8108&radius_km=5'
const inDays = (days: number) => new Date(tuesdayAt('10:00') + days * DAY_MS).toISOString()

function open() {
  const sandbox = openSandbox()
  const place = sandbox.addPlace('a new pitch', {})
  const renter = sandbox.appOf('renter')
  return {
    ...sandbox,
    place,
    owner: sandbox.appOf('owner'),
    // The hour from 16:00 lies within the afternoons rule below. Asking for a quote uses up no
    // first visit, so tests can ask again and again.
    quote: () => renter<BookingQuote>('POST', '/bookings/quote', time('16:00', '17:00', { place })),
    badge: async () => {
      const found = await renter<ListingSummary[]>(
        'GET',
        `/listings/nearby?category=sports&${HERE}`,
      )
      // Undefined if the place isn't found at all, null if it has no badge. So toBeNull also
      // proves that the place is still listed.
      return found.find(({ id }) => id === place)?.offer_badge
    },
  }
}

test('an offer stands on the tile and in the quote until its owner ends it', async () => {
  const { place, owner, quote, badge } = open()
  const full = await quote()
  const start = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  // Begun first so that the next one, of the same kind, has something to replace: only the one
  // with 20 percent is live afterwards.
  await owner('POST', `/listings/${place}/offers`, { ...start, percent: 10 })
  const { offers } = await owner<ListingOffers>('POST', `/listings/${place}/offers`, start)
  expect(offers.filter(({ live }) => live)).toEqual([expect.objectContaining({ percent: 20 })])
  expect(await badge()).toBe('−20% first visit')
  expect((await quote()).baseCents).toBe(full.baseCents * 0.8)

  await owner('POST', `/listings/${place}/offers/${offers.at(-1)?.id}/end`)
  expect(await badge()).toBeNull()
  expect((await quote()).baseCents).toBe(full.baseCents)
})

/**
 * Days count from Monday as 0, so 1 is the Tuesday that the quotes are for. Times are minutes
 * after midnight, and 10,000 basis points are the whole price: -2000 takes off a fifth.
 */
const afternoons = (adjustBps: number): PriceRule => ({
  kind: 'weekly',
  days: [1],
  from: 15 * 60,
  to: 20 * 60,
  adjustBps,
})

// The share is what remains of the usual price. In the first row the rule gives 0.8 and the offer
// 0.75, so the offer wins. In the second the rule gives 0.75 and the offer 0.8, so no offer is
// taken. In the third the price goes up to 1.25, and 20 percent off that is 1 again.
test.each([
  ['a bigger offer comes off the usual price', -2000, 25, 0.75, 25],
  ['cheaper hours stay as they are under a smaller one', -2500, 20, 0.75, undefined],
  ['it comes off the price of dearer hours', 2500, 20, 1, 20],
])('the lower price counts: %s', async (_, adjustBps, percent, share, given) => {
  // The usual price is asked for before the rule is set, or it would include it.
  const { place, world, owner, quote } = open()
  const { baseCents: usual } = await quote()
  world.listings.get(place)!.priceRules = [afternoons(adjustBps)]
  const offer = { kind: 'last_minute', percent, ends_at: inDays(30), window_minutes: 360 }
  await owner('POST', `/listings/${place}/offers`, offer)
  const { baseCents, offer: taken, priceLines = [] } = await quote()
  expect([baseCents, taken?.percent]).toEqual([usual * share, given])
  // The lines say what the offer comes off.
  const [line] = priceLines
  // For a single hour the rate is the whole amount: 0.75 + 0.25 = 1 in the first row, 1 + 0.25 =
  // 1.25 in the third. Without an offer it is just the price paid.
  expect(line?.rateCents).toBe(baseCents + (taken?.discountCents ?? 0))
})

test('a date that is cheaper than its weekday is no dearer than usual under an offer', async () => {
  const { place, world, owner, quote } = open()
  const { baseCents: usual } = await quote()
  const thatDay = { ...afternoons(-1000), kind: 'date', date: dayAfter(0) } as const
  world.listings.get(place)!.priceRules = [afternoons(5000), thatDay]
  const offer = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  await owner('POST', `/listings/${place}/offers`, offer)
  // The rule for the date replaces the one for the weekday, so without the offer the price is 0.9.
  // For the offer, withoutQuietHours lifts -1000 to 0 and keeps the rule, which gives 1 × 0.8.
  // Were the rule left out, the weekday's 1.5 would hold and the result would be 1.2.
  expect((await quote()).baseCents).toBe(usual * 0.8)
})

test('who has been there is promised no first visit, unless that was called off', async () => {
  const { place, owner, badge, appOf, book } = open()
  const offer = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  await owner('POST', `/listings/${place}/offers`, offer)
  const offers = async () => (await appOf('renter')<Listing>('GET', `/listings/${place}`)).offers
  expect(await offers()).toHaveLength(1)
  const { id } = await book('renter', time('18:00', '19:00', { place }))
  // The offers are spread into the array, so this equals [null] only if the badge is gone and the
  // list is empty.
  expect([await badge(), ...(await offers())]).toEqual([null])

  await owner('POST', `/bookings/${id}/cancel`)
  expect(await offers()).toHaveLength(1)
  // Nor has the offer brought anything in.
  expect(await owner('GET', `/listings/${place}/offers`)).toMatchObject({ results: [] })
})

test('of several times held at once, one has the first-visit price: the last one, or the one being paid', async () => {
  const { place, owner, appOf, world } = open()
  const offer = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  await owner('POST', `/listings/${place}/offers`, offer)
  const renter = appOf('renter')
  // Holds a time without paying. Until payment starts, that doesn't count as the visit.
  const hold = (daysLater: number) =>
    renter<Booking>('POST', '/bookings', time('16:00', '17:00', { place, daysLater }))
  const statusOf = ({ id }: Booking) => world.bookings.get(id)?.status
  const offersSeen = async () => (await renter<Listing>('GET', `/listings/${place}`)).offers

  const tuesday = await hold(0)
  const wednesday = await hold(1)
  expect([tuesday.offerKind, wednesday.offerKind]).toEqual(['first_visit', 'first_visit'])
  // The second hold takes the offer over, and the first one, still unpaid, is given up for it.
  expect([statusOf(tuesday), statusOf(wednesday)]).toEqual(['payment_failed', 'pending_payment'])

  // From here on hasVisit counts Wednesday, so the offer disappears and Thursday is held at the
  // full price without pushing Wednesday out.
  await renter('POST', `/payments/bookings/${wednesday.id}/initiate`, {})
  expect(await offersSeen()).toEqual([])
  const thursday = await hold(2)
  expect(thursday.offerKind).toBeNull()
  expect(statusOf(wednesday)).toBe('pending_payment')
  // It is still that visit for whoever begins anew, or a little later.
  expect((await hold(1)).id).toBe(wednesday.id)

  // Cancelling frees the visit again. A new hold for Thursday gets the offer and replaces the
  // dearer one for the same time.
  await renter('POST', `/bookings/${wednesday.id}/cancel`, {})
  expect(await offersSeen()).toHaveLength(1)
  expect((await hold(2)).offerKind).toBe('first_visit')
  expect(statusOf(thursday)).toBe('payment_failed')
})

// The end of a rule is exclusive. A night is priced at 18:00, so a rule until 18:30 covers it and
// one until 18:00 doesn't.
test.each<[string, Partial<StoredListing>, PriceRule, number]>([
  ['a night costs what holds at six', HOME, { ...afternoons(-1000), to: 18 * 60 + 30 }, 1],
  ['an earlier price is for no night', HOME, { ...afternoons(-1000), to: 18 * 60 }, 0],
  ['passes cost the same at all hours', PASSES, afternoons(-1000), 0],
])('cheaper times are announced where they count: %s', async (name, differences, rule, count) => {
  const { addPlace, appOf } = open()
  const place = addPlace(name, { ...differences, priceRules: [rule] })
  const { offers } = await appOf('renter')<Listing>('GET', `/listings/${place}`)
  expect(offers).toHaveLength(count)
  const { quietHours } = await appOf('owner')<ListingOffers>('GET', `/listings/${place}/offers`)
  expect(quietHours).toHaveLength(count)
})

test('results tell what an offer has brought in and cost', async () => {
  const { place, owner, book } = open()
  const start = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  await owner('POST', `/listings/${place}/offers`, start)
  const booking = await book('captain', time('18:00', '19:00', { place }))
  const { results } = await owner<ListingOffers>('GET', `/listings/${place}/offers`)
  expect(results).toContainEqual({
    kind: 'first_visit',
    bookings: 1,
    rentalCents: booking.baseAmount,
    givenCents: booking.offerDiscount,
  })
})

test('raising the price ends the offers, and lets none begin for a month', async () => {
  const { place, owner, world, badge, pass } = open()
  const start = (days: number) =>
    owner('POST', `/listings/${place}/offers`, {
      kind: 'first_visit',
      percent: 20,
      ends_at: inDays(days),
    })
  await start(30)
  const { title, description, cancellationPolicy: cancellation_policy } = world.listings.get(place)!
  // The other fields go along unchanged, so that the price alone decides what happens.
  const told = { title, description, cancellation_policy }
  await owner('PATCH', `/listings/${place}`, { ...told, price_per_hour: 200_000 })
  expect(await badge()).toBe('−20% first visit')
  // Only this one is a raise. It ends the running offer and notes the time, from which the month
  // without offers counts.
  await owner('PATCH', `/listings/${place}`, { ...told, price_per_hour: 300_000 })
  expect(await badge()).toBeNull()

  await expect(start(30)).rejects.toThrow('PRICE_RAISED_RECENTLY')
  pass(30 * DAY_MS)
  // The clock has moved on by 30 days, so this offer needs a later end than the first.
  await start(60)
  expect(await badge()).toBe('−20% first visit')
})

test('so does a dearer service on a menu', async () => {
  const { appOf, world } = open()
  const provider = appOf('photographer')
  const place = listingId('musyoka-photos')
  // A raise puts a new array in inside.offers, so the checks below read it through this object
  // each time instead of keeping the array.
  const { inside } = world.listings.get(place)!
  const offer = { kind: 'first_visit', percent: 20, ends_at: inDays(30) }
  await provider('POST', `/listings/${place}/offers`, offer)
  const { items } = await provider<ServiceMenu>('GET', `/listings/${place}/services`)
  const dearerBy = (cents: number) =>
    provider('PUT', `/listings/${place}/services/items`, {
      items: items.map(({ durationMin, priceCents, depositPercent, deliveryDays, ...item }) => ({
        ...item,
        duration_min: durationMin,
        price_cents: priceCents + cents,
        deposit_percent: depositPercent ?? null,
        delivery_days: deliveryDays ?? null,
      })),
    })
  // Saving the menu with the same prices is no raise, so the offer goes on.
  await dearerBy(0)
  expect(inside.offers.at(-1)?.endsAt).toBeGreaterThan(world.now())
  await dearerBy(10_000)
  // The end is exclusive, so an offer that ends right now has already stopped running.
  expect(inside.offers.at(-1)?.endsAt).toBe(world.now())
})

test('offers are the owner’s business, not a manager’s', async () => {
  const { place, world, appOf } = open()
  addManager(world)
  // Reading is refused already, on both paths.
  for (const path of [`/listings/${place}/offers`, `/promotions/listing/${place}`]) {
    await expect(appOf('manager')('GET', path)).rejects.toThrow('OWNER_ONLY')
  }
})
