/*
 * Checks the pure functions behind the list, the map and the cards, with no rendering. Times are
 * fixed in one Nairobi day and passed in as "now", so the results hang neither on the real clock
 * nor on the time zone of the machine. The cases sit mostly at the edges: midnight, the three-hour
 * limit, the point where one heading pushes out another.
 */
import type { HappeningItem } from '@/core/api/records/happening'
import { eatDateOf } from '@/rules'

import { readChoice } from './choice'
import { dayTitle, freeWord, rowsByDay, startsIn } from './days'
import { pillText, priceText, spotsText } from './looks'
import { mapPlaces, placeLabel } from './mapPlaces'
import { pinnedAt } from './usePinnedDay'

/**
 * The offset is written out, so "00:30" means Nairobi time on any machine.
 */
const at = (clock: string) => Date.parse(`2027-01-12T${clock}:00+03:00`)

/**
 * An item with nothing known about it; a test names just the fields it is about.
 */
const item = (more: Partial<HappeningItem>): HappeningItem => ({
  kind: 'event',
  id: 'one',
  title: 'Benga night',
  startAt: null,
  place: null,
  lat: null,
  lng: null,
  distanceM: null,
  photo: null,
  priceCents: null,
  spotsLeft: null,
  going: 0,
  action: 'join',
  ...more,
})

// 00:30 in Nairobi is 21:30 UTC on the 11th, so a date taken in UTC would call the 12th
// "Tomorrow".
test('days are Nairobi’s, wherever the phone is', () => {
  expect(dayTitle('2027-01-12', eatDateOf(at('00:30')))).toBe('Today')
  expect(dayTitle('2027-01-13', eatDateOf(at('23:50')))).toBe('Tomorrow')
  expect(dayTitle('2027-01-16', eatDateOf(at('09:00')))).toBe('Saturday, 16 Jan')
  expect([freeWord(at('14:59')), freeWord(at('15:00'))]).toEqual(['today', 'tonight'])
})

// 15:01 is 181 minutes off and 08:59 is 181 past, both just outside the limit. 13:30 is 90
// minutes, or 1.5 hours, rounded to 2.
test.each([
  ['15:01', null],
  ['15:00', 'In 3 h'],
  ['13:30', 'In 2 h'],
  ['12:20', 'In 20 min'],
  ['11:40', 'Starting now'],
  ['08:59', null],
])('at noon, a start at %s is told as %s', (clock, text) => {
  expect(startsIn(new Date(at(clock)).toISOString(), at('12:00'))).toBe(text)
})

test('days and what is on keep the order of the reply', () => {
  // "c" starts on the 13th in UTC but at 00:30 on the 14th in Nairobi. "b" has no date and still
  // keeps its place between the two, as nothing is sorted.
  const items = [
    item({ id: 'a', startAt: '2027-01-13T09:00:00Z' }),
    item({ id: 'b' }),
    item({ id: 'c', startAt: '2027-01-13T21:30:00Z' }),
  ]
  expect(rowsByDay(items).map(({ id }) => id)).toEqual([
    ...['2027-01-13', 'event-a', 'tbc', 'event-b'],
    ...['2027-01-14', 'event-c'],
  ])
})

// At 300 the heading is just reaching the edge and isn't pinned yet. At 685 the next one is 15
// points away, so a heading 40 high has to move up by 25.
test.each([
  ['nothing', 300, { index: -1, top: 0 }],
  ['today', 301, { index: 0, top: 0 }],
  ['today, pushed up by tomorrow', 685, { index: 0, top: -25 }],
  ['tomorrow', 701, { index: 4, top: 0 }],
  ['tomorrow, the last day', 5000, { index: 4, top: 0 }],
])('at the top of the list stands %s, %i points down', (_, edge, pinned) => {
  const headings = [
    { index: 0, y: 300, height: 40 },
    { index: 4, y: 700, height: 40 },
  ]
  expect(pinnedAt(edge, headings)).toEqual(pinned)
})

// 14 days isn't on offer and falls back to 7, while the radius of 0 survives. Text that can't be
// parsed counts as none.
test('stored choices that this build doesn’t offer are left as usual, each for itself', () => {
  const text = JSON.stringify({ kind: 'opera', days: 14, radius: 0, view: 'map' })
  expect(readChoice(text)).toEqual({ kind: 'all', days: 7, radius: 0, view: 'map' })
  expect(readChoice('{')).toEqual(readChoice(null))
})

test('a card says what it costs, what is left, and what a press does', () => {
  // 600,000 cents are KES 6,000. No places left is still told, as 0 is not the same as unknown.
  const league = item({ kind: 'league', priceCents: 600_000, priceUnit: 'team', spotsLeft: 0 })
  expect([priceText(league), spotsText(league), pillText(league)]).toEqual([
    'KES 6,000 / team',
    '0 team places left',
    'Enter a team',
  ])
  const match = item({ kind: 'match', action: 'watch' })
  expect([priceText(match), pillText(match)]).toEqual(['Free to watch', 'See teams'])
  expect(pillText(item({ ticketing: false }))).toBe('Give')
  expect(pillText(item({ kind: 'class', action: 'full' }))).toBe('Full · waitlist')
})

// The two points are a few metres apart. The label takes the first title and counts the rest.
test('what is at the same spot shares a pin', () => {
  const [place, ...others] = mapPlaces(
    [item({ lat: -1.26591, lng: 36.80622 }), item({ id: 'two', lat: -1.26592, lng: 36.80619 })],
    [],
  )
  expect(others).toEqual([])
  expect(place && placeLabel(place)).toBe('Benga night, and 1 more here')
})
