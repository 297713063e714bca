import type { Listing } from '@/core/api/records/listing'
import type { BookingQuote } from '@/core/api/records/quote'
import { renterPrice } from '@/entities/listing/useRenterPrice'
import { DAY_MS, kes, type PriceRule } from '@/rules'
import { newOffer } from '@sandbox/listings/offers'
import { openSandbox, tuesdayAt } from '@sandbox/testClient'

import { priceOfTime } from './prices'
import { chosenTime, FIRST_CHOICE, timetableOf, type Choice } from './slots'

const NOW = tuesdayAt('12:00')
const sandbox = openSandbox(NOW)

const evenings = (adjustBps: number): { priceRules: PriceRule[] } => ({
  priceRules: [{ kind: 'weekly', days: [1, 2], from: 17 * 60, to: 22 * 60, adjustBps }],
})

type Case = [string, Partial<Listing>, Partial<Choice>, offerPercent: number]

test.each<Case>([
  ['an hour', {}, { length: 1 }, 0],
  ['places into the peak', { capacity: 4, category: 'sports_court' }, { length: 3, spots: 3 }, 0],
  ['hours that reach the price of a day', { pricePerDay: kes(9000) }, { length: 8 }, 0],
  [
    'a car by the hour',
    { category: 'car', pricePerDay: kes(9000) },
    { byTheDay: false, length: 4 },
    0,
  ],
  ['a car for two weeks', { category: 'car', pricePerDay: kes(9000) }, { length: 14 }, 0],
  ['an offer on dearer hours', {}, { length: 4 }, 20],
  ['an offer larger than what some hours are cheaper by', evenings(-2000), { length: 3 }, 25],
  ['cheaper hours that an offer doesn’t reach', evenings(-5000), { length: 4 }, 10],
])('the price shown is the price charged: %s', async (name, differences, choice, percent) => {
  const id = sandbox.addPlace(name, { noticeMinutes: 0, ...evenings(2500), ...differences })
  const place = sandbox.world.listings.get(id)!
  if (percent) {
    const terms = { percent, startsAt: NOW - DAY_MS, endsAt: NOW + DAY_MS, windowMinutes: 240 }
    place.inside.offers = [newOffer(place, { kind: 'last_minute', ...terms })]
  }

  const listing = await sandbox.appOf('renter')<Listing>('GET', `/listings/${id}`)
  const table = timetableOf(listing, [])
  const chosen = {
    ...FIRST_CHOICE,
    start: tuesdayAt('15:00'),
    day: tuesdayAt('00:00', 1),
    ...choice,
  }
  const wanted = chosenTime(table, chosen, NOW)!
  const { loyalty_tier, score_band } = sandbox.personOf('renter').record
  const shown = renterPrice(loyalty_tier, score_band).allIn(
    priceOfTime(table, wanted, chosen, NOW)!.baseCents,
    listing,
  )
  const quote = await sandbox.appOf('renter')<BookingQuote>('POST', '/bookings/quote', {
    listing_id: id,
    start: new Date(wanted.start).toISOString(),
    end: new Date(wanted.end).toISOString(),
    spots: chosen.spots,
  })
  expect(shown).toBe(quote.feesTotalCents)
})
