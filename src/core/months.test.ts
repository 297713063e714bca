import { latestMonths, longMonth, shortMonth } from './months'

test.each([
  ['2026-03-31T21:30:00Z', ['2026-04', '2026-03', '2026-02']],
  ['2027-01-15T09:00:00Z', ['2027-01', '2026-12', '2026-11']],
])('months follow Nairobi’s calendar: %s', (now, months) => {
  expect(latestMonths(3, now)).toEqual(months)
})

test('a month has a long and a short name', () => {
  expect([longMonth('2026-12'), shortMonth('2026-12')]).toEqual(['December 2026', 'Dec'])
})
