/*
 * Compares the date and time texts, and the moments `eatSlot` finds, with fixed expected values.
 * The instants are mostly given in UTC, late enough in the evening that Nairobi already has the
 * next day. `timeAgo` and `eatSlot` are handed their `now`, so no case here depends on the
 * server's clock.
 */
import { clockOf } from '@/rules'

import {
  formatDate,
  longDate,
  monthText,
  formatTime,
  rangeText,
  dayLabel,
  timeAgo,
  eatSlot,
} from './dates'

test('dates and times are those of Nairobi, whatever the phone’s zone', () => {
  // Half past midnight on Thursday in Nairobi; still Wednesday in UTC.
  const at = '2025-09-10T21:30:00.000Z'
  expect(formatDate(at)).toBe('Thu, 11 Sept')
  expect(formatTime(at)).toBe('00:30')
  expect(longDate(at)).toBe('Thursday, 11 Sept')
  // 22:00 UTC is 01:00 on 1 January in Nairobi, so month and year both move on.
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

const HOUR_S = 3600

// Seconds are rounded before minutes are cut down: 59.4 gives 59 and "now", 59.5 gives 60 and
// "1m". A time still ahead counts as now.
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

// `now` is 01:30 on 11 March in Nairobi, whose midnight was 21:00 UTC on the 10th; 26 hours from
// there is 23:00 UTC on the 11th.
test.each([
  ['just after midnight in Nairobi, today is the new day', 0, 12, '2025-03-11T09:00:00.000Z'],
  ['midnight tomorrow', 1, 0, '2025-03-11T21:00:00.000Z'],
  ['yesterday', -1, 9, '2025-03-10T06:00:00.000Z'],
  ['hours past midnight', 0, 26, '2025-03-11T23:00:00.000Z'],
])('%s', (_, dayOffset, hour, expected) => {
  expect(eatSlot(dayOffset, hour, '2025-03-10T22:30:00Z').toISOString()).toBe(expected)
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
