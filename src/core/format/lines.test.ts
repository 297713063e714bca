/*
 * Checks that `withWholeAmounts` ties up amounts, dates and names within a sentence, while the
 * plain spaces around them stay open to a break.
 */
import { withWholeAmounts } from './lines'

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
  // Cuts at the plain spaces after "about" and before "or", so a space left untied inside the
  // phrase shows up in `kept`.
  const [before, kept, after] = withWholeAmounts(`about ${whole} or so`).split(/(?<=t) | (?=or )/)
  expect([before, after]).toEqual(['about', 'or so'])
  // Lines end at a space, and after a dash that nothing holds.
  expect(kept).not.toMatch(/ |[-–](?!\u2060)/)
})

test('no line begins with the dot that parts two things', () => {
  expect(withWholeAmounts('Hike · 6h · Ngong')).toBe('Hike\u00a0· 6h\u00a0· Ngong')
})
