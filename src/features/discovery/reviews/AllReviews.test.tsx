import { listingId } from '@sandbox/listings/place'
import { personId, type Role } from '@sandbox/people/seed'
import {
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox as connectTo,
} from '@test/openApp'

import { AllReviews } from './AllReviews'

const PITCH = listingId('mpaka-five')
const open = (as: Role) =>
  openApp(`/reviews/${PITCH}?title=Mpaka&ownerId=${personId('owner')}`, {
    routes: { 'reviews/[listingId]': AllReviews },
    as,
  })
const press = (name: string) => fireEvent.press(screen.getAllByRole('button', { name })[0]!)

test('the owner replies in public; renters can only report', async () => {
  await open('owner')
  await screen.findByText('38 reviews')
  expect(screen.queryByRole('button', { name: 'Report' })).toBeNull()
  press('Reply')
  fireEvent.changeText(screen.getByLabelText('Your public reply'), ' K')
  expect(screen.getByRole('button', { name: 'Post reply' })).toBeDisabled()
  fireEvent.changeText(screen.getByLabelText('Your public reply'), 'Karibu tena! ')
  press('Post reply')
  expect(await screen.findByText('Karibu tena!')).toBeOnTheScreen()
  screen.unmount()

  await open('renter')
  await screen.findByText('38 reviews')
  expect(screen.queryByRole('button', { name: /reply/i })).toBeNull()
  press('Report')
  fireEvent.press(await screen.findByRole('button', { name: 'Abusive' }))
  expect(await screen.findByText('ZUVO will take a look.')).toBeOnTheScreen()
})

test('a reply whose answer got lost is there all the same', async () => {
  await open('owner')
  await screen.findByText('38 reviews')
  press('Reply')
  fireEvent.changeText(screen.getByLabelText('Your public reply'), 'Karibu tena!')
  loseAnswers(/response$/)
  press('Post reply')
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()
  press('Cancel')
  expect(await screen.findByText('Karibu tena!')).toBeOnTheScreen()
})

test('a reply that its host comes back to is there again, also after a lost answer', async () => {
  const { sandbox } = await open('owner')
  await screen.findByText('38 reviews')
  press('Reply')
  const write = (text: string) =>
    fireEvent.changeText(screen.getByLabelText('Your public reply'), text)
  write('Karibu tena!')
  loseAnswers(/response$/)
  press('Post reply')
  await screen.findByText(/No connection/)
  connectTo(sandbox)
  for (const text of ['Asante sana!', 'Karibu tena!']) {
    write(text)
    press('Post reply')
    expect(await screen.findByText(text)).toBeOnTheScreen()
    press('Edit reply')
  }
})

test('a failure isn’t told as a place without reviews', async () => {
  const { sandbox } = await open('renter')
  loseConnection()
  expect(await screen.findByText(/No connection/, {}, { timeout: 5000 })).toBeOnTheScreen()
  expect(screen.queryByText('No reviews yet')).toBeNull()
  connectTo(sandbox)
  press('Try again')
  expect(await screen.findByText('38 reviews')).toBeOnTheScreen()
})
