import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { createSandbox, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { press, see, standIn } from '@test/person'

import { Past } from './Past'

const routes = {
  past: Past,
  'booking/[id]': standIn('Booking'),
  'listing/[id]': standIn('Place'),
  'adventure/[id]': standIn('Activity'),
}

test('where somebody has been is counted, found by kind, and leads on', async () => {
  const sandbox = createSandbox()
  const weekend = sandbox.world.bookings.get(otherBookingId('weekend'))!
  weekend.inside.reviews.renter = { rating: 4 } as never
  await openApp('/past', { routes, sandbox, as: 'renter' })
  await see('All 21')
  await see('4 – 4')
  await see('✓ You were there')
  await see('No check-in recorded')

  await press('🏡 Stays 1')
  await see(/ · 2 nights · 2\sguests$/)
  await see('You rated ★★★★')
  expect(screen.queryByText('✓ You were there')).toBeNull()
  await press(/^Book again/)
  await see('Place')
})

test('what can be rated leads to its booking', async () => {
  await openApp('/past', { routes, as: 'renter' })
  await press('⭐ Rate it: Lenana Road Badminton Hall')
  await see('Booking')
})

test('a failed load isn’t told as a life without activity', async () => {
  const sandbox = createSandbox()
  const opened = openApp('/past', { routes, sandbox, as: 'renter' })
  loseAnswers(/past/)
  await opened
  await screen.findByRole('button', { name: 'Try again' }, { timeout: 5000 })
  expect(screen.queryByText('Nothing here yet')).toBeNull()
  useSandbox(sandbox)
  await press('Try again')
  await see('All 21')
  screen.unmount()

  await openApp('/past', { routes, as: 'newcomer' })
  await see('Nothing here yet')
})
