/*
 * Checks the pure functions behind the session card: its state, its time left, the question before
 * ending and the words for extensions. The current time is an argument, so no clock is faked: `at`
 * places each moment in minutes from one fixed end. The two session fixtures differ in their
 * extension window, which decides whether time that has run out means `late` or `timeUp`.
 */
import type { Booking, BookingSession } from '@/core/api/records/booking'
import { HOUR_MS, MINUTE_MS } from '@/rules'

import { endWords, extensionClash, extensionLength, sessionState, timeLeft } from './sessionState'

const END = Date.parse('2027-01-12T15:00:00Z')
const at = (minutesAfterEnd: number) => END + minutesAfterEnd * MINUTE_MS
const text = (time: number) => new Date(time).toISOString()

const booking = {
  endDatetime: text(END),
  timer: { actualStart: text(at(-60)), status: 'running' },
} as Booking
/**
 * Without a window it is late as soon as no time is left, at KES 150 a minute.
 */
const car: BookingSession = { extend_window: null, overtime: { rate_per_min_cents: 15_000 } }
/**
 * With a window it never turns late: `time_up` alone moves it on from running.
 */
const pitch = (timeUp: boolean): BookingSession => ({
  extend_window: {
    time_up: timeUp,
    open: true,
    paid_end: text(END),
    closes_at: text(at(30)),
  },
  overtime: { rate_per_min_cents: 0 },
})

describe('a session', () => {
  // The booking lasts an hour. At -15, 45 of 60 minutes are gone: 0.75. With an end bought 60
  // minutes later, 60 of 120 are: 0.5. Five minutes into a window of 30 leave 25, and 2.9 minutes
  // late count as 2, at 15,000 cents each.
  test.each([
    ['counts down to the booked end', undefined, -15, { kind: 'running', progress: 0.75 }],
    [
      'counts down to the end that was bought',
      { ...car, scheduled_end: text(at(60)) },
      0,
      { kind: 'running', leftMs: HOUR_MS, progress: 0.5 },
    ],
    ['isn’t late before anybody has said so', undefined, 5, { kind: 'running', leftMs: 0 }],
    ['waits for word that its time is up', pitch(false), 5, { kind: 'running', progress: 1 }],
    ['can be extended for a while', pitch(true), 5, { kind: 'timeUp', leftMs: 25 * MINUTE_MS }],
    ['costs extra by the full minute', car, 2.9, { kind: 'late', minutes: 2, costCents: 30_000 }],
  ])('%s', (_, session, minutesAfterEnd, expected) => {
    expect(sessionState(booking, session, at(minutesAfterEnd))).toMatchObject(expected)
  })

  test('tells its time left to the second only in the last hour', () => {
    // 65.9 minutes are cut to 65, not rounded, and a millisecond under the hour already switches
    // to minutes and seconds.
    const left = [HOUR_MS + 5.9 * MINUTE_MS, HOUR_MS - 1, 9 * MINUTE_MS + 7000, 0]
    expect(left.map(timeLeft)).toEqual(['1h 05m', '59:59', '9:07', '0:00'])
  })
})

test('the question before ending tells what being late has cost, once it costs something', () => {
  const message = (session: BookingSession) =>
    endWords(booking, sessionState(booking, session, at(10)), true).message
  expect(message(car)).toMatch(
    /^Overtime so far: KES 1,500 \(10 min\)\. It comes from your deposit/,
  )
  // The state is still `late` here, but a cost of 0 brings back the ordinary message.
  expect(message({ ...car, overtime: { rate_per_min_cents: 0 } })).toBe(
    'Unused time is not refunded.',
  )
})

describe('extensions', () => {
  test('are named in the largest unit', () => {
    expect([30, 60, 90, 1440].map(extensionLength)).toEqual(['30 min', '1 hr', '1.5 hr', '1 day'])
  })

  const free = { minutes: 60, total_cents: 1, available: true }
  // Too short an extension is no clash, so two of these give null although neither can be bought.
  const over = { ...free, available: false, reason: 'EXTENSION_TOO_SHORT' }
  const taken = { ...free, available: false, reason: 'SLOT_TAKEN' }
  test.each([
    ['nothing', [over, free], null],
    ['nothing but the clock', [over, over], null],
    ['the next booking, later', [free, taken], /^Longer extensions clash/],
    ['the next booking, at once', [over, taken], /^Can’t extend/],
  ])('are blocked by %s', (_, options, expected) => {
    // `toMatch` takes no null, hence the two branches.
    const clash = extensionClash(options)
    if (expected) expect(clash).toMatch(expected)
    else expect(clash).toBeNull()
  })
})
