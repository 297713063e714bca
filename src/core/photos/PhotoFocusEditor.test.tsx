import { act, fireEvent, render, screen } from '@testing-library/react-native'

import { Phone } from '@test/Phone'

import { covering, PhotoFocusEditor } from './PhotoFocusEditor'
import { fitsFrame, isPortrait } from './photoFrames'

test('a tap on the photo sets the point, a tap beside it changes nothing', async () => {
  const onSave = jest.fn()
  render(
    <PhotoFocusEditor
      visible
      uri="https://zuvo.test/pitch.jpg"
      width={1000}
      height={1000}
      onSave={onSave}
      onClose={() => {}}
    />,
    { wrapper: Phone },
  )
  // The photo is drawn 320 × 320, with 40 of the stage left on either side.
  const stage = screen.getByLabelText('Photo — tap the main subject')
  await act(async () =>
    fireEvent(stage, 'layout', { nativeEvent: { layout: { width: 400, height: 320 } } }),
  )
  const tap = (locationX: number, locationY: number) =>
    fireEvent(stage, 'responderRelease', { nativeEvent: { locationX, locationY } })
  tap(360, 80)
  tap(390, 200)
  fireEvent.press(screen.getByRole('button', { name: 'Save' }))
  expect(onSave).toHaveBeenCalledWith({ x: 1, y: 0.25 })
})

test('a frame shows the point in its middle, and never past the edge of the photo', () => {
  const frame = { width: 100, height: 100 }
  const photo = { width: 400, height: 200 }
  expect(covering(frame, photo, { x: 0.5, y: 0.5 })).toMatchObject({ left: -50, width: 200 })
  expect(covering(frame, photo, { x: 0, y: 0 }).left).toBeCloseTo(0)
  expect(covering(frame, photo, { x: 1, y: 1 })).toMatchObject({ left: -100 })
})

test.each([
  { photo: [1600, 900], fits: true, portrait: false },
  { photo: [1000, 1000], fits: false, portrait: false },
  { photo: [1800, 1000], fits: false, portrait: false },
  { photo: [1000, 1051], fits: false, portrait: true },
  { photo: [undefined, 1000], fits: true, portrait: false },
])('$photo in the frame of a listing page', ({ photo: [width, height], fits, portrait }) => {
  expect(fitsFrame(width, height, 1.5)).toBe(fits)
  expect(isPortrait(width, height)).toBe(portrait)
})
