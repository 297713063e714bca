import { eatDateAt } from '@/rules'

import { bodyOf, newDraft, problemOf, repeat, type AdventureDraft } from './adventureDraft'

const TODAY = '2027-01-12'
const NOON = eatDateAt(TODAY, 12 * 60)

const HIKE: AdventureDraft = {
  ...newDraft('adventure', TODAY),
  title: 'Longonot crater rim',
  description: 'Up by nine, around the rim, and down for lunch.',
  pin: { lat: -0.91, lng: 36.45 },
  place: 'KWS gate',
}
const CLASS: AdventureDraft = { ...HIKE, ...newDraft('class', TODAY), title: HIKE.title }

test.each<[string, Partial<AdventureDraft>, RegExp | undefined]>([
  ['all there', {}, undefined],
  ['a short title', { title: ' Hike ' }, /title/],
  ['no pin', { pin: null }, /pin/],
  ['a place called A1', { place: 'A1 ' }, /place/],
  ['half a price', { price: '12,50' }, /price/],
  ['a pass that isn’t asked for', { pass: '12,50' }, undefined],
  ['every week, on no day', { weekly: true, weekdays: [] }, /day of the week/],
  ['nobody', { capacity: '' }, /1 to 500/],
  ['600 people', { capacity: '600' }, /1 to 500/],
  ['at least more than fit', { minimum: '25' }, /minimum/],
  ['a morning that is over', { date: TODAY }, /^Tue, 12 Jan, 06:30 has passed\. Pick another/],
  ['half an hour to get there', { date: TODAY, time: '12:30' }, /too soon by now/],
  ['this afternoon', { date: TODAY, time: '14:00' }, undefined],
  ['every week, whatever the date was', { date: TODAY, weekly: true }, undefined],
])('%s', (_, typed, problem) => {
  const found = problemOf('adventure', { ...HIKE, ...typed }, NOON)
  if (problem) expect(found).toMatch(problem)
  else expect(found).toBeUndefined()
})

test.each<[string, Partial<AdventureDraft>, object, string[]]>([
  [
    'a free hike',
    { distance: '12.5', elevation: '850.7', minAge: '0' },
    { price_cents: 0, distance_km: 12.5, elevation_m: 850, cancellation_policy: 'standard' },
    ['kind', 'weekdays', 'start_time', 'pass_price_cents', 'min_participants', 'min_age'],
  ],
  [
    'a weekly one with a pass',
    { weekly: true, weekdays: [6, 3, 1], price: '1,500', pass: '4 000' },
    { price_cents: 150_000, pass_price_cents: 400_000, weekdays: [6, 3, 1], start_time: '06:30' },
    ['start_at'],
  ],
  ['a pass, before it was made a single date', { pass: '4000' }, {}, ['pass_price_cents']],
  ['a road trip of 1,200 km', { distance: '1,200' }, { distance_km: 1200 }, []],
])('what is sent of %s', (_, typed, sent, left) => {
  const body = bodyOf('adventure', { ...HIKE, ...typed })
  expect(body).toMatchObject(sent)
  for (const key of left) expect(body).not.toHaveProperty(key)
})

test('a class has no distance, and says that it is one', () => {
  const body = bodyOf('class', { ...CLASS, distance: '5' })
  expect(body).toMatchObject({ kind: 'class', type: 'fitness', weekdays: [6], capacity: 12 })
  expect(body).not.toHaveProperty('distance_km')
})

test('what comes back every week is over within a day, and stays so', () => {
  const trip = { ...HIKE, minutes: 2880 }
  const weekly = { ...trip, ...repeat(true, trip) }
  expect(weekly.minutes).toBe(1440)
  expect(repeat(false, weekly).minutes).toBe(1440)
})
