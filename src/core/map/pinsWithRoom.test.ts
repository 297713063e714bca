import { mapPinSize } from './MapPin'
import { regionAround } from './mapTypes'
import { degreesPerPoint, pinsWithRoom } from './pinsWithRoom'

const MAP_HEIGHT = 600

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
    return pinsWithRoom(places, degreesPerPoint(region, MAP_HEIGHT)).size
  }
  const apart = (span: number) => (0.01 / span) * MAP_HEIGHT
  const needed = (pins[0].width + pins[1].width) / 2
  const spans = Array.from({ length: 100 }, (_, index) => 0.02 + index * 0.001)
  const shown = spans.filter((span) => shownAt(span) === 2)
  expect(shown.filter((span) => apart(span) < needed)).toEqual([])
  expect(shown).toEqual(expect.arrayContaining(spans.filter((span) => apart(span) > needed * 1.2)))
  expect(shown.length).toBeGreaterThan(0)
})
