import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native'
import { createRef, useEffect } from 'react'

import { mapMoves } from '@test/mapDouble'

import type { MapHandle } from './mapTypes'
import { MapMarker, MapView, mapsAvailable } from './MapView'
import { useFitPlaces } from './useFitPlaces'

const nairobi = { latitude: -1.2864, longitude: 36.8172, latitudeDelta: 0.15, longitudeDelta: 0.15 }
const edgePadding = { top: 40, right: 60, bottom: 160, left: 60 }

test('a fit leaves room round a single place, and does nothing without one', () => {
  const map = createRef<MapHandle>()
  render(<MapView ref={map} initialRegion={nairobi} />)

  // The phone's map crashes when asked to fit nothing.
  map.current?.fitToCoordinates([], { edgePadding })
  expect(mapMoves.fitToCoordinates).not.toHaveBeenCalled()

  map.current?.fitToCoordinates([nairobi], { edgePadding })
  const [fitted] = mapMoves.fitToCoordinates.mock.lastCall ?? []
  const latitudes = fitted.map(({ latitude }: { latitude: number }) => latitude)
  expect(Math.max(...latitudes) - Math.min(...latitudes)).toBeCloseTo(0.008)
})

test.each([
  { height: 660, covered: 60, top: 60, bottom: 220 },
  { height: 660, covered: 330, top: 330, bottom: 210 },
  { height: 407, covered: 330, top: 330, bottom: 16 },
  // With large letters, what lies over the map can be higher than the map.
  { height: 407, covered: 450, top: 331, bottom: 16 },
])('all places keep clear of what covers a map: %p', ({ height, covered, ...edges }) => {
  jest.useFakeTimers()
  const fitToCoordinates = jest.fn()
  const map = { current: { fitToCoordinates, animateToRegion: jest.fn() } }
  renderHook(() => useFitPlaces(map, { places: [nairobi], here: null, top: covered, height }))
  jest.runAllTimers()
  expect(fitToCoordinates).toHaveBeenCalledWith(expect.anything(), {
    edgePadding: expect.objectContaining(edges),
  })
  jest.useRealTimers()
})

test('a marker is pressed by its label, the ground by its place', () => {
  const [onMarker, onGround] = [jest.fn(), jest.fn()]
  render(
    <MapView initialRegion={nairobi} onPress={onGround}>
      <MapMarker coordinate={nairobi} label="Pitch" onPress={onMarker} />
    </MapView>,
  )
  fireEvent.press(screen.getByRole('button', { name: 'Pitch' }))
  expect(onMarker).toHaveBeenCalledTimes(1)
  expect(onGround).not.toHaveBeenCalled()

  const coordinate = { latitude: -1.3, longitude: 36.8 }
  fireEvent.press(screen.getByLabelText('Map'), { nativeEvent: { coordinate } })
  expect(onGround).toHaveBeenCalledWith(coordinate)
  expect(mapsAvailable).toBe(true)
})

test('a marker that comes to the front is made anew, as the phone needs it', () => {
  const made = jest.fn()
  const Face = () => {
    useEffect(made, [])
    return null
  }
  const map = (zIndex: number) => (
    <MapView initialRegion={nairobi}>
      <MapMarker coordinate={nairobi} label="Pitch" zIndex={zIndex}>
        <Face />
      </MapMarker>
    </MapView>
  )
  render(map(1))
  screen.rerender(map(1))
  expect(made).toHaveBeenCalledTimes(1)
  screen.rerender(map(2))
  expect(made).toHaveBeenCalledTimes(2)
})

test('a phone draws a marker anew only when its face has changed', () => {
  jest.useFakeTimers()
  const map = (face?: string) => (
    <MapView initialRegion={nairobi}>
      <MapMarker coordinate={nairobi} label="Pitch" face={face} />
    </MapView>
  )
  const isDrawing = () => screen.getByRole('button').props.tracksViewChanges
  render(map('KES 900'))
  expect(isDrawing()).toBe(true)
  act(() => jest.advanceTimersByTime(1000))
  expect(isDrawing()).toBe(false)
  screen.rerender(map('KES 1,200'))
  expect(isDrawing()).toBe(true)
  jest.useRealTimers()
})
