/*
 * Runs the occupancy rules on bookings and closed times in one fixed week of Nairobi time, then on
 * hand-made heatmaps. The first half turns times into the 168 cells of a week and looks at single
 * hours. The second half skips that step: it sets the booked share of chosen cells and checks what
 * utilisation and the busy and quiet slots make of them.
 */
import type { Weekday } from './internal/calendar'
import {
  eatSlot,
  occupancyHeatmap,
  slotInsights,
  slotLabel,
  utilisation,
  type OccupancyCell,
} from './occupancy'

/** A time in Nairobi, in the week that begins on Monday, 1 March 2027. */
const at = (day: number, time: string) => Date.parse(`2027-03-0${day}T${time}:00+03:00`)
const WEEK = [at(1, '00:00'), at(8, '00:00')] as const
const FRIDAY = 4

/**
 * Relies on the order of the cells, Monday 0:00 first: Friday 18:00 is at 4 × 24 + 18 = 114.
 */
const cellAt = (heatmap: OccupancyCell[], dow: number, hour: number) => heatmap[dow * 24 + hour]

test('the weekday and hour are those of Nairobi', () => {
  expect(eatSlot(new Date('2027-03-07T21:30:00Z'))).toEqual({ dow: 0, hour: 0 })
})

describe('the heatmap', () => {
  test('counts places for as long as they are taken', () => {
    // Two places for the half hour from 18:30 are one place-hour of four, so 0.25.
    const booking = { start: at(5, '18:30'), end: at(5, '20:00'), spots: 2 }
    const heatmap = occupancyHeatmap([booking], [], 4, ...WEEK)
    expect(heatmap).toHaveLength(168)
    expect(cellAt(heatmap, FRIDAY, 18)).toEqual({
      dow: FRIDAY,
      hour: 18,
      booked: 1,
      available: 4,
      pct: 0.25,
    })
    expect(cellAt(heatmap, FRIDAY, 19)).toMatchObject({ booked: 2, available: 4 })
    expect(cellAt(heatmap, FRIDAY, 20)).toMatchObject({ booked: 0, available: 4 })
  })

  test('takes closed time off once, however many blocks cover it', () => {
    // The first two blocks together close 45 minutes, which leaves 4 places × 15 minutes = 1.
    // Added up singly, they would close the whole hour.
    const blocks = [
      { start: at(5, '18:00'), end: at(5, '18:30') },
      { start: at(5, '18:15'), end: at(5, '18:45') },
      { start: at(5, '19:00'), end: at(5, '20:00') },
    ]
    // This hour is closed throughout, so the booking is capped at the 0 places on offer.
    const booking = { start: at(5, '19:00'), end: at(5, '20:00'), spots: 1 }
    const heatmap = occupancyHeatmap([booking], blocks, 4, ...WEEK)
    expect(cellAt(heatmap, FRIDAY, 18)?.available).toBe(1)
    expect(cellAt(heatmap, FRIDAY, 19)).toMatchObject({ booked: 0, available: 0, pct: 0 })
  })

  test('never shows an overbooked hour as more than full', () => {
    const bookings = Array.from({ length: 6 }, () => ({
      start: at(5, '18:00'),
      end: at(5, '19:00'),
      spots: 1,
    }))
    const heatmap = occupancyHeatmap(bookings, [], 4, ...WEEK)
    expect(cellAt(heatmap, FRIDAY, 18)).toMatchObject({ booked: 4, pct: 1 })
  })

  test('adds up the weeks of a period, cut where it starts and ends', () => {
    // Monday 18:00 comes up twice, with 40 minutes in the first week and 30 in the second. 17:00
    // counts only on the 8th, 19:00 only on the 1st.
    const heatmap = occupancyHeatmap([], [], 3, at(1, '18:20'), at(8, '18:30'))
    expect(cellAt(heatmap, 0, 17)?.available).toBe(3)
    expect(cellAt(heatmap, 0, 18)?.available).toBeCloseTo(3 * (40 / 60 + 30 / 60))
    expect(cellAt(heatmap, 0, 19)?.available).toBe(3)
  })
})

describe('what stands out', () => {
  /** Half full all week but for the hours given as [weekday, from, to, pct]. */
  const weekWith = (...changes: [dow: number, from: number, to: number, pct: number][]) =>
    Array.from({ length: 168 }, (_, index): OccupancyCell => {
      const dow = Math.floor(index / 24) as Weekday
      const hour = index % 24
      const change = changes.find(([day, from, to]) => day === dow && hour >= from && hour < to)
      // 0.5 is neither busy (from 0.75) nor quiet (up to 0.2), so only changed hours can stand
      // out.
      const pct = change?.[3] ?? 0.5
      return { dow, hour, booked: pct, available: 1, pct }
    })

  test('utilisation leaves the night out', () => {
    const nights = [0, 1, 2, 3, 4, 5, 6].flatMap((dow): [number, number, number, number][] => [
      [dow, 0, 6, 1],
      [dow, 23, 24, 1],
    ])
    expect(utilisation(weekWith(...nights))).toBe(0.5)
    expect(utilisation([])).toBe(0)
  })

  test('neighbouring busy hours make a slot; a single one doesn’t, and days don’t join', () => {
    // Monday's five hours average (4 × 0.8 + 0.9) / 5 = 0.82. Thursday and Friday have one open
    // hour each, 22:00 and 6:00, too short for a slot.
    const { peak, quiet } = slotInsights(
      weekWith([0, 17, 21, 0.8], [0, 21, 22, 0.9], [1, 12, 13, 1], [3, 22, 24, 1], [4, 0, 7, 1]),
    )
    expect(peak).toEqual([{ dow: 0, from: 17, to: 22, pct: expect.closeTo(0.82) }])
    expect(quiet).toEqual([])
  })

  test('the three strongest are kept, equal ones in the order of the week', () => {
    // Ranked by hours times free share: Saturday 4 × 0.8 = 3.2, Wednesday and Thursday 2 × 0.9 =
    // 1.8, Monday 1.6 and so left out.
    const { quiet } = slotInsights(
      weekWith([0, 8, 10, 0.2], [2, 8, 10, 0.1], [3, 8, 10, 0.1], [5, 8, 12, 0.2]),
    )
    expect(quiet.map(slotLabel)).toEqual(['Sat 8am–12pm', 'Wed 8am–10am', 'Thu 8am–10am'])
  })

  test('an hour with nothing to book splits a quiet stretch', () => {
    // With a share of 0, the cell at 8:00 would pass as quiet; having nothing available, it is
    // skipped, and 9:00 doesn't follow on from 7:00.
    const heatmap = weekWith([6, 6, 11, 0]).map((cell) =>
      cell.dow === 6 && cell.hour === 8 ? { ...cell, available: 0 } : cell,
    )
    expect(slotInsights(heatmap).quiet.map(slotLabel)).toEqual(['Sun 6am–8am', 'Sun 9am–11am'])
  })
})
