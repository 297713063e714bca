import type { BookedWindow, Listing } from '@/core/api/records/listing'
import { formatTime } from '@/core/format/dates'
import { HOUR_MS, kes } from '@/rules'
import { week } from '@sandbox/listings/city/kinds/kind'
import { openSandbox, PITCH, time, tuesdayAt } from '@sandbox/testClient'

import {
  chosenTime,
  dayOf,
  FIRST_CHOICE,
  hourSlots,
  longEnough,
  occupancyDuring,
  problemWith,
  startingAt,
  startRightNow,
  timetableOf,
  type Choice,
} from './slots'

const sandbox = openSandbox()
const TUESDAY = tuesdayAt('00:00')
const NOON = tuesdayAt('12:00')
const EVENING = { kind: 'weekly', days: [1, 2], from: 17 * 60, to: 22 * 60 } as const

const placeLike = (differences: Partial<Listing> = {}): Listing => {
  const pitch = sandbox.world.listings.get(PITCH)
  if (!pitch) throw new Error('the pitch is gone')
  return { ...pitch, offers: [], priceRules: null, ...differences }
}
const court = (capacity: number, differences: Partial<Listing> = {}) =>
  placeLike({ category: 'sports_court', capacity, ...differences })

const booked = (from: string, to: string, spots?: number): BookedWindow => {
  const { start, end } = time(from, to)
  return { start, end, spots }
}
const choose = (changes: Partial<Choice> = {}): Choice => ({ ...FIRST_CHOICE, ...changes })

/** The hours of Tuesday by the clock: { '18:00': … } */
const hoursOfTuesday = (
  listing: Listing,
  { taken = [], spots = 1, now = NOON }: { taken?: BookedWindow[]; spots?: number; now?: number },
) =>
  Object.fromEntries(
    hourSlots(timetableOf(listing, taken), TUESDAY, spots, now).map((slot) => [
      formatTime(slot.start),
      slot,
    ]),
  )

describe('the hours of a day', () => {
  test('a place for one renter is full whenever anybody is there', () => {
    const hours = hoursOfTuesday(placeLike(), { taken: [booked('18:30', '19:30')] })
    expect(Object.entries(hours).filter(([, { free }]) => free === 0)).toHaveLength(2)
    expect(hours['18:00']).toMatchObject({ free: 0, canStart: false })
    expect(hours['20:00']).toMatchObject({ free: 1, canStart: true, isScarce: false })
  })

  test('a shared place counts what is left, and says so once it is little', () => {
    const taken = [booked('18:00', '19:00', 9), booked('19:00', '20:00', 8)]
    const hours = hoursOfTuesday(court(12), { taken, spots: 4 })
    expect(hours['18:00']).toMatchObject({ free: 3, isScarce: true, canStart: false })
    expect(hours['19:00']).toMatchObject({ free: 4, isScarce: false, canStart: true })
  })

  test('an empty place for two isn’t called scarce', () => {
    const hours = hoursOfTuesday(court(2), { taken: [booked('18:00', '19:00', 1)] })
    expect(hours['18:00']).toMatchObject({ free: 1, isScarce: true })
    expect(hours['19:00']).toMatchObject({ free: 2, isScarce: false })
  })

  test('hours that come too soon for the owner can’t be chosen', () => {
    const startOf = (noticeMinutes: number | null) =>
      Object.entries(hoursOfTuesday(placeLike({ noticeMinutes }), { now: NOON + 1 })).find(
        ([, { canStart }]) => canStart,
      )?.[0]
    expect(startOf(0)).toBe('13:00')
    expect(startOf(null)).toBe('15:00')
  })

  test('a last-minute offer comes off a dearer hour, and takes the place of a smaller discount', () => {
    const offer = { kind: 'last_minute', percent: 20, windowMinutes: 180 } as const
    const at = (adjustBps: number, clock: string) =>
      hoursOfTuesday(
        placeLike({
          offers: [{ ...offer, label: '', detail: '', endsAt: null }],
          priceRules: [{ ...EVENING, adjustBps }],
        }),
        { now: tuesdayAt('16:30') },
      )[clock]?.adjustBps
    expect(at(5000, '18:00')).toBe(2000)
    expect(at(-1000, '18:00')).toBe(-2000)
    expect(at(-3000, '18:00')).toBe(-3000)
    expect(at(2500, '20:00')).toBe(2500)
  })
})

describe('starting now', () => {
  test.each([
    ['10:13:59', '10:15'],
    ['10:14:30', '10:30'],
  ])('at %s is at %s', (clock, start) => {
    const now = tuesdayAt(clock.slice(0, 5)) + Number(clock.slice(6)) * 1000
    const table = timetableOf(placeLike({ noticeMinutes: 0 }), [])
    expect(formatTime(startRightNow(table, TUESDAY, 1, now) ?? 0)).toBe(start)
  })

  test('is for today, for free places, and for owners who need no notice', () => {
    const now = tuesdayAt('10:00')
    const start = (listing: Partial<Listing>, day = TUESDAY, taken: BookedWindow[] = []) =>
      startRightNow(timetableOf(placeLike(listing), taken), day, 1, now)
    expect(start({})).not.toBeNull()
    expect(start({ noticeMinutes: 30 })).toBeNull()
    expect(start({}, tuesdayAt('00:00', 1))).toBeNull()
    expect(start({}, TUESDAY, [booked('10:00', '12:00')])).toBeNull()
  })
})

test('a new start shortens the booking to the longest that fits there', () => {
  const table = timetableOf(placeLike({ openingHours: week([6, 22]) }), [booked('17:00', '18:00')])
  const lengthAt = (clock: string) =>
    startingAt(table, choose({ length: 4 }), tuesdayAt(clock), NOON).length
  expect(lengthAt('18:00')).toBe(4)
  expect(lengthAt('20:00')).toBe(2)
  expect(lengthAt('14:00')).toBe(3)
})

describe('what stands in the way', () => {
  const problem = (listing: Listing, choice: Partial<Choice>, taken: BookedWindow[] = []) => {
    const table = timetableOf(listing, taken)
    const chosen = choose(choice)
    const wanted = chosenTime(table, chosen, NOON)
    return wanted && problemWith(table, wanted, chosen, NOON)
  }
  const six = tuesdayAt('18:00')

  test('of a place by the hour', () => {
    expect(problem(placeLike(), { start: six })).toBeNull()
    expect(problem(placeLike(), { start: tuesdayAt('22:00'), length: 2 })?.kind).toBe('closed')
    expect(problem(placeLike(), { start: six }, [booked('18:30', '20:00')])?.kind).toBe('taken')
    const taken = [booked('18:00', '19:00', 3)]
    expect(problem(court(4), { start: six, spots: 2 }, taken)).toEqual({ kind: 'too few', free: 1 })
    // There is room enough: it is the time that has passed.
    expect(problem(court(4), { start: tuesdayAt('11:00') })?.kind).toBe('taken')
  })

  test('of a car by the day: only the moments of pick-up and return count', () => {
    const car = (openingHours: Listing['openingHours']) =>
      placeLike({ category: 'car', noticeMinutes: 120, pricePerDay: kes(5000), openingHours })
    const tomorrow = { day: tuesdayAt('00:00', 1) }
    expect(problem(car(week([8, 18])), tomorrow)).toBeNull()
    expect(problem(car(week([10, 18])), tomorrow)?.kind).toBe('closed')
    expect(problem(car(week([8, 18])), { day: TUESDAY })?.kind).toBe('taken')
    const overSunday = { day: tuesdayAt('00:00', 4), length: 2 }
    expect(problem(car(week([8, 18], [8, 18], null)), overSunday)).toBeNull()
    expect(problem(car(week([8, 18], [8, 18], null)), { ...overSunday, length: 1 })?.kind).toBe(
      'closed',
    )
  })
})

test('a car is offered from the first day on which it can be had', () => {
  const car = placeLike({ category: 'car', pricePerDay: kes(5000), openingHours: null })
  // At noon it is too late for a pick-up today, and it is taken tomorrow.
  const table = timetableOf(car, [time('08:00', '20:00', { daysLater: 1 })])
  expect(dayOf(table, FIRST_CHOICE, NOON)).toBe(tuesdayAt('00:00', 2))
})

test('midnight doesn’t move the day that was chosen', () => {
  const table = timetableOf(placeLike(), [])
  const afterMidnight = tuesdayAt('23:59') + HOUR_MS
  const dayThen = (day: number) => dayOf(table, choose({ day }), afterMidnight)
  expect(dayThen(tuesdayAt('00:00', 1))).toBe(tuesdayAt('00:00', 1))
  expect(dayThen(TUESDAY)).toBe(tuesdayAt('00:00', 1))
})

test('the fullest hour decides how many places are free', () => {
  const table = timetableOf(court(12), [booked('18:00', '21:00', 7), booked('19:00', '21:00', 2)])
  const during = (from: string, to: string) =>
    occupancyDuring(table, { start: tuesdayAt(from), end: tuesdayAt(to) })
  expect(during('18:00', '21:00')).toEqual({ free: 3, busiestAt: tuesdayAt('19:00') })
  expect(during('19:00', '21:00')).toEqual({ free: 3, busiestAt: null })
})

test('a host’s shortest booking is the least that can be chosen, but for cars by the day', () => {
  const long = timetableOf(placeLike({ minimumHours: 3 }), [])
  expect(long.lengths[0]).toBe(3)
  expect(longEnough(long, choose()).length).toBe(3)
  expect(longEnough(long, choose({ length: 5 })).length).toBe(5)
  const car = timetableOf(placeLike({ category: 'car', minimumHours: 3 }), [])
  expect(longEnough(car, choose({ byTheDay: true })).length).toBe(1)
})
