import { seededBookingId } from '@sandbox/bookings/seed'
import type { Role } from '@sandbox/people/seed'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox as connectTo,
} from '@test/openApp'
import { press } from '@test/person'

import { ReviewCard } from './ReviewCard'

const PLAYED = seededBookingId('completed')
const routes = { played: () => <ReviewCard bookingId={PLAYED} /> }
const pickStars = (index: number, name: string) =>
  fireEvent.press(screen.getAllByRole('button', { name })[index]!)

const openCard = async (as: Role, sandbox = createSandbox()) => {
  await openApp('/played', { routes, sandbox, as })
  await screen.findByText(/^⭐ REVIEW/)
  return sandbox
}

test('the renter and the owner rate each other, and read it once both have', async () => {
  const sandbox = await openCard('renter')
  const submit = () => screen.getByRole('button', { name: 'Submit review' })
  pickStars(0, '5 stars')
  await press('Clean')
  expect(submit()).toBeDisabled()
  pickStars(1, '4 stars')
  // Other stars have other tags: the ones chosen for five don't fit two.
  pickStars(0, '2 stars')
  await press('Hard to find')
  fireEvent.changeText(screen.getByLabelText(/shown publicly/), '  Behind the school. ')
  await press('Submit review')
  expect(await screen.findByText(/^Goes live when they review too, or on /)).toBeOnTheScreen()
  expect(screen.getByText('Hard to find')).toBeOnTheScreen()
  expect(screen.getByText('“Behind the school.”')).toBeOnTheScreen()

  await press('Edit')
  pickStars(0, '3 stars')
  await press('Save changes')
  expect(await screen.findByLabelText('3 out of 5 stars')).toBeOnTheScreen()
  screen.unmount()

  await openCard('owner', sandbox)
  expect(screen.queryByText('Was it as described?')).toBeNull()
  expect(screen.queryByText(/Behind the school/)).toBeNull()
  pickStars(0, '5 stars')
  await press('Submit review')
  expect(await screen.findByText('Published')).toBeOnTheScreen()
  expect(screen.getByText('“Behind the school.”')).toBeOnTheScreen()
})

test('a review that was begun waits for whoever left to look something up, until it is sent', async () => {
  const sandbox = await openCard('renter')
  pickStars(0, '5 stars')
  await press('Clean')
  fireEvent.changeText(screen.getByLabelText(/shown publicly/), 'Behind the school.')
  screen.unmount()

  await openCard('renter', sandbox)
  expect(await screen.findByDisplayValue('Behind the school.')).toBeOnTheScreen()
  pickStars(1, '4 stars')
  await press('Submit review')
  await screen.findByText(/^Goes live when they review too/)
  await press('Edit')
  fireEvent.changeText(screen.getByLabelText(/shown publicly/), 'Hard to find.')
  await press('Cancel')
  await press('Edit')
  expect(screen.getByLabelText(/shown publicly/)).toHaveDisplayValue('Behind the school.')
})

test('stars that somebody comes back to count, also after a lost answer', async () => {
  const sandbox = await openCard('renter')
  pickStars(0, '5 stars')
  pickStars(1, '5 stars')
  loseAnswers(/review$/, 'POST')
  await press('Submit review')
  await screen.findByText(/^Goes live when they review too/)
  connectTo(sandbox)
  for (const stars of [3, 5]) {
    await act(async () => await press('Edit'))
    pickStars(0, `${stars} stars`)
    await press('Save changes')
    expect(await screen.findByLabelText(`${stars} out of 5 stars`)).toBeOnTheScreen()
  }
})

test('a phone number in a review is refused, and what was written stays', async () => {
  await openCard('renter')
  pickStars(0, '5 stars')
  pickStars(1, '5 stars')
  const comment = screen.getByLabelText(/shown publicly/)
  fireEvent.changeText(comment, 'Call me on 0712 345 678')
  await press('Submit review')
  expect(await screen.findByText(/don’t share phone numbers/)).toBeOnTheScreen()
  expect(comment).toHaveDisplayValue('Call me on 0712 345 678')
})
