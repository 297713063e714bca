import { act, renderHook } from '@testing-library/react-native'

import { mapPinSize } from './MapPin'
import { regionAround } from './mapTypes'
import { degreesPerPoint, facesWithRoom } from './pinsWithRoom'
import { usePinRoom } from './usePinRoom'

const MAP_SIZE = 600

test.each([
  ['two prices', false, false],
  ['a price and one with its discount', true, false],
  ['two with their discounts', true, true],
])('pins keep apart, and both are shown once the map is close: %s', (_, first, second) => {
  const pins = [mapPinSize('2.7K/h', first), mapPinSize('4.1K/d', second)] as const
  const shownAt = (span: number) => {
    const places = pins.map((pin, index) => ({
      id: String(index),
      latitude: 0,
      longitude: index * 0.01,
      pin,
    }))
    const region = regionAround({ lat: 0, lng: 0 }, span)
    const scale = degreesPerPoint(region, { width: MAP_SIZE, height: MAP_SIZE })
    return [...facesWithRoom(places, scale).values()].filter((face) => face === 'pin').length
  }
  const apart = (span: number) => (0.01 / span) * MAP_SIZE
  const needed = (pins[0].width + pins[1].width) / 2
  const spans = Array.from({ length: 100 }, (_, index) => 0.02 + index * 0.001)
  const shown = spans.filter((span) => shownAt(span) === 2)
  expect(shown.filter((span) => apart(span) < needed)).toEqual([])
  expect(shown).toEqual(expect.arrayContaining(spans.filter((span) => apart(span) > needed * 1.2)))
  expect(shown.length).toBeGreaterThan(0)
})

/** Pins of the same size on one line, so many points from the middle of a map. */
function drawnAt(places: Record<string, number>, zoom = 1) {
  const span = 0.1
  const pin = mapPinSize('2.7K/h', false)
  const { result } = renderHook(() =>
    usePinRoom(
      regionAround({ lat: 0, lng: 0 }, span / zoom),
      Object.entries(places).map(([id, points]) => ({
        id,
        latitude: 0,
        longitude: (points / MAP_SIZE) * span,
        pin,
      })),
    ),
  )
  const layout = { width: MAP_SIZE, height: MAP_SIZE }
  act(() => result.current.onLayout({ nativeEvent: { layout } } as never))
  return Object.keys(places).map((id) => result.current.faceOf(id))
}

test('one dot stands for all that would cover each other, until the map is close', () => {
  const places = { pitch: 0, court: 6, pool: 12, gym: 60 }
  expect(drawnAt(places)).toEqual(['pin', 'dot', undefined, 'dot'])
  expect(drawnAt(places, 20)).toEqual(['pin', 'pin', 'pin', undefined])
})

test('a map draws what is in view and half a screen around it, wherever else there are places', () => {
  expect(drawnAt({ inView: 250, around: 550, beyond: 800, acrossTown: 9000 })).toEqual([
    'pin',
    'pin',
    undefined,
    undefined,
  ])
})
