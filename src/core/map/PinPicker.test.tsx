import { fireEvent, render, screen } from '@testing-library/react-native'
import { useState } from 'react'

import { allowLocation } from '@test/location'
import { mapMoves } from '@test/mapDouble'

import type { Pin } from './LocateButton'
import * as map from './MapView'
import { PinPicker } from './PinPicker'

const gate = { latitude: -1.3, longitude: 36.8 }
const locate = () => fireEvent.press(screen.getByRole('button', { name: /current location/ }))

function Form() {
  const [pin, setPin] = useState<Pin | null>(null)
  return <PinPicker pin={pin} onChange={setPin} locates hints={{ unset: 'Tap', set: 'drag' }} />
}

test('the map follows a pin from elsewhere, not one that was dropped on it', async () => {
  render(<Form />)
  expect(screen.getByText('Tap')).toBeOnTheScreen()
  fireEvent(screen.getByLabelText('Map'), 'press', { nativeEvent: { coordinate: gate } })
  expect(screen.getByText('📍 -1.30000, 36.80000 · drag')).toBeOnTheScreen()
  const dropped = { nativeEvent: { coordinate: { ...gate, latitude: -1.2 } } }
  fireEvent(screen.getByLabelText('Pin'), 'dragEnd', dropped)
  expect(screen.getByText(/^📍 -1.20000/)).toBeOnTheScreen()
  expect(mapMoves.animateToRegion).not.toHaveBeenCalled()

  locate()
  expect(await screen.findByText(/^📍 -1.26760/)).toBeOnTheScreen()
  expect(mapMoves.animateToRegion).toHaveBeenCalledTimes(1)
})

test('who keeps their location to themselves is told what it is for', async () => {
  allowLocation('none')
  render(<Form />)
  locate()
  expect(await screen.findByText(/Location permission is needed/)).toBeOnTheScreen()
})

test('without a map the pin comes from where the person stands', async () => {
  jest.replaceProperty(map, 'mapsAvailable', false)
  render(<Form />)
  expect(screen.queryByLabelText('Map')).toBeNull()
  expect(screen.queryByText('Tap')).toBeNull()
  locate()
  expect(await screen.findByText('📍 -1.26760, 36.81080')).toBeOnTheScreen()
})
