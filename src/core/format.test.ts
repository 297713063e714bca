import {
  categoryKey,
  clockOf,
  compactKes,
  dayLabel,
  eatSlot,
  formatDate,
  formatDistance,
  formatTime,
  longDate,
  monthText,
  priceLabel,
  rangeText,
  readAmount,
  timeAgo,
  withWholeAmounts,
} from './format'

test('dates and times are those of Nairobi, whatever the phone’s zone', () => {
  // Half past midnight on Thursday in Nairobi; still Wednesday in UTC.
  const at = '2025-09-10T21:30:00.000Z'
  expect(formatDate(at)).toBe('Thu, 11 Sept')
  expect(formatTime(at)).toBe('00:30')
  expect(longDate(at)).toBe('Thursday, 11 Sept')
  expect(monthText('2024-12-31T22:00:00Z')).toBe('Jan 2025')
  expect(formatTime(new Date('2025-02-03T06:05:00Z'))).toBe('09:05')
})

test('what ends on another day says so: a car for a day is back tomorrow', () => {
  const start = '2027-01-02T09:00:00+03:00'
  expect(rangeText(start, '2027-01-02T21:00:00+03:00')).toBe('Sat, 2 Jan · 09:00 – 21:00')
  expect(rangeText(start, '2027-01-03T09:00:00+03:00')).toBe(
    'Sat, 2 Jan · 09:00 – Sun, 3 Jan 09:00',
  )
})

test.each([
  [999.4, '999 m'],
  [999.6, '1000 m'],
  [1000, '1.0 km'],
  [1250, '1.3 km'],
])('%d metres read %s', (metres, text) => expect(formatDistance(metres)).toBe(text))

test.each([
  [0, ''],
  [null, ''],
  [45_000, '450'],
  [99_950, '1K'],
  [150_000, '1.5K'],
  [995_000, '10K'],
  [1_234_500, '12K'],
  [150_000_000, '1500K'],
  [-150_000, '-1500'],
])('%p cents fit on a pin as "%s"', (cents, text) => expect(compactKes(cents)).toBe(text))

const HOUR_S = 3600

test.each([
  [-30, 'now'],
  [59.4, 'now'],
  [59.5, '1m'],
  [HOUR_S - 1, '59m'],
  [24 * HOUR_S - 1, '23h'],
  [7 * 24 * HOUR_S - 1, '6d'],
  [7 * 24 * HOUR_S, 'Mon, 3 Feb'],
])('%d seconds ago reads "%s"', (seconds, text) => {
  const now = Date.parse('2025-02-10T09:00:00Z')
  expect(timeAgo(now - seconds * 1000, now)).toBe(text)
})

test.each([
  ['just after midnight in Nairobi, today is the new day', 0, 12, '2025-03-11T09:00:00.000Z'],
  ['midnight tomorrow', 1, 0, '2025-03-11T21:00:00.000Z'],
  ['yesterday', -1, 9, '2025-03-10T06:00:00.000Z'],
  ['hours past midnight', 0, 26, '2025-03-11T23:00:00.000Z'],
])('%s', (_, dayOffset, hour, expected) => {
  expect(eatSlot(dayOffset, hour, '2025-03-10T22:30:00Z').toISOString()).toBe(expected)
})

test.each([
  [{ category: 'services_hair', price_per_hour: 100_00 }, 'Menu prices'],
  [{ category: 'aircraft_helicopter', pricePerHour: 450_000_00 }, 'from KES 450,000/flight hr'],
  [{ category: 'aircraft_plane', pricePerDay: 450_000_00 }, 'Quote on request'],
  [
    { category: 'stays_apartment', pricePerHour: 2500_00, pricePerDay: 15_000_00 },
    'KES 2,500/hr · KES 15,000/night',
  ],
  [{ category: 'car', price_per_day: 8000_00, pricePerDay: 1_00 }, 'KES 8,000/day'],
  [{ category: 'parking_bay', price_per_hour: 100_00, price_per_day: 0 }, 'KES 100/hr'],
  [{ category: 'sports_pitch' }, ''],
] as const)('%p is priced "%s"', (listing, text) => expect(priceLabel(listing)).toBe(text))

test('aircraft are found under the cars', () => {
  expect(categoryKey('aircraft_helicopter')).toBe('car')
  expect(categoryKey('motorbike')).toBe('car')
  expect(categoryKey('sports_pitch')).toBe('sports')
})

test.each([
  [
    ['1500', '1,500', '1 500', ' 1\u00a0500 ', '1500.00', '1,500.', 'KES 1,500', 'Ksh1,500.00'],
    1500_00,
  ],
  [['1,500,000'], 1_500_000_00],
  [['0'], 0],
  [['', ' '], null],
  [['1500.50', '1.500', '12,50', '-500', 'free', '9'.repeat(20)], undefined],
])('%j is typed for %s cents', (texts, cents) => {
  expect(texts.map(readAmount)).toEqual(texts.map(() => cents))
})

test('times of day and dates without a time', () => {
  expect([0, 570, 630, 720, 840].map(clockOf)).toEqual([
    '12 am',
    '9:30 am',
    '10:30 am',
    '12 pm',
    '2 pm',
  ])
  expect(dayLabel('2025-02-03')).toBe('Mon, 3 Feb')
})

test.each([
  'KES 40,000',
  '24 h',
  '1 h 30 min',
  '850 m',
  '31 Jan',
  'Sat, 31 Jan 14:00',
  'Wed, 3 Feb, 09:00',
  '1 Feb 2027',
  '2 nights',
  '12 people',
  '10 – 31',
  '09:00–10:00',
  '6pm–10pm',
  'incl. fees',
  'page ›',
  'M-Pesa',
  '5-a-side',
  '⭐ Trusted',
  '2 activities',
])('“%s” stays on one line, of which the rest may wrap', (whole) => {
  const [before, kept, after] = withWholeAmounts(`about ${whole} or so`).split(/(?<=t) | (?=or )/)
  expect([before, after]).toEqual(['about', 'or so'])
  // Lines end at a space, and after a dash that nothing holds.
  expect(kept).not.toMatch(/ |[-–](?!\u2060)/)
})

test('no line begins with the dot that parts two things', () => {
  expect(withWholeAmounts('Hike · 6h · Ngong')).toBe('Hike\u00a0· 6h\u00a0· Ngong')
})
