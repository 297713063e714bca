import { busiestMoment, capacityLabel, freeSpots, placeNoun } from './capacity'

const at = (hour: number) => Date.UTC(2027, 0, 4, hour)
const booked = (from: number, to: number, spots: number) => ({
  start: new Date(at(from)),
  end: at(to),
  spots,
})

const meeting = [booked(9, 10, 4), booked(10, 11, 5)]
const overlapping = [booked(10, 12, 4), booked(9, 11, 3)]

test.each([
  ['bookings that meet don’t overlap', meeting, 9, 11, { spots: 5, at: at(10) }],
  ['bookings that overlap add up', overlapping, 9, 12, { spots: 7, at: at(10) }],
  ['what ended before doesn’t count', overlapping, 11, 12, { spots: 4, at: at(11) }],
  [
    'the first of equal peaks is told',
    [booked(9, 10, 2), booked(11, 12, 2)],
    8,
    13,
    { spots: 2, at: at(9) },
  ],
  ['outside there is nothing', meeting, 11, 12, { spots: 0, at: null }],
])('%s', (_, windows, from, to, busiest) => {
  expect(busiestMoment(windows, at(from), at(to))).toEqual(busiest)
})

test('free spots are what the peak leaves, never less than none', () => {
  expect(freeSpots(10, meeting, at(9), at(11))).toBe(5)
  expect(freeSpots(6, overlapping, at(9), at(12))).toBe(0)
})

test('places are called by their name', () => {
  expect([0, 1, 2].map((n) => placeNoun('sports_pitch', n))).toEqual([
    'pitches',
    'pitch',
    'pitches',
  ])
  expect(placeNoun('venue_hall', 3)).toBe('places')
  expect(capacityLabel('sports_pool')).toBe('People at the same time')
  expect(capacityLabel('workspace_boardroom')).toBe('Number of rooms')
})
