import { freeSlotStarts, freeTonightWindow } from './freeTonight'

const at = (nairobiTime: string) => Date.parse(`2024-06-03T${nairobiTime}:00+03:00`)
const midnight = at('00:00') + 24 * 3_600_000
const hour = 3_600_000

test.each([
  ['17:10', 1, at('18:30'), midnight],
  ['17:10', 0, at('17:30'), midnight],
  ['10:00', 0, at('10:00'), at('18:00')],
])('at %s with %i hours of notice', (now, notice, from, to) => {
  expect(freeTonightWindow(at(now), notice)).toEqual({ from, to })
})

describe('freeSlotStarts', () => {
  const request = {
    hours: null,
    from: at('18:15'),
    to: at('22:00'),
    lengthMs: hour,
    capacity: 2,
    busy: [],
  }

  test('every half hour that leaves time to play', () => {
    const starts = ['18:30', '19:00', '19:30', '20:00', '20:30', '21:00'].map(at)
    expect(freeSlotStarts(request)).toEqual(starts)
  })

  test('none over closing time or where every pitch is taken', () => {
    const untilNine = [480, 1260] as const
    const hours = { 0: untilNine, 1: null, 2: null, 3: null, 4: null, 5: null, 6: null }
    const busy = [
      { start: at('18:00'), end: at('19:30'), spots: 1 },
      { start: at('19:00'), end: at('19:30'), spots: 1 },
    ]
    expect(freeSlotStarts({ ...request, hours, busy })).toEqual([at('19:30'), at('20:00')])
  })
})
