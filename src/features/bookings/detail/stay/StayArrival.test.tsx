/*
 * Opens the arrival card in a sandboxed app and checks who sees the way into a stay, and when.
 * `open` books the stay, then changes its status or lets time pass, and only then draws the card,
 * so the card starts from the finished situation. Each test looks for the access details, and for
 * the safety button that belongs to a coming stay alone.
 */
import type { BookingStatus } from '@/core/api/records/booking'
import { HOUR_MS, MINUTE_MS } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import type { Role } from '@sandbox/people/seed'
import { dayAfter, openSandbox, tuesdayAt } from '@sandbox/testClient'
import { openApp, screen } from '@test/openApp'
import { pass, see } from '@test/person'

import { StayArrival } from './StayArrival'

/**
 * None of the card's fixed wording contains this, so a match means that the access details were
 * drawn.
 */
const WAY_IN = /opens with/

/** A stay from Thursday on, looked at on Tuesday at ten. */
async function open(as: Role, status?: BookingStatus, missedAt?: number) {
  const sandbox = openSandbox(tuesdayAt('10:00'))
  const booking = await sandbox.book(
    'renter',
    {
      listing_id: listingId('riverside-flat'),
      check_in: dayAfter(2),
      check_out: dayAfter(4),
      guests: 2,
    },
    '/bookings/stays',
  )
  const stored = sandbox.world.bookings.get(booking.id)!
  if (status) stored.status = status
  if (missedAt) sandbox.passUntil(missedAt)
  // Reads the status when it renders, after any change made above.
  const index = () => (
    <StayArrival
      bookingId={booking.id}
      status={stored.status}
      isMissed={missedAt !== undefined}
      isGuest={as === 'renter'}
    />
  )
  await openApp('/', { routes: { index }, sandbox, as })
  return sandbox
}

// The same moment as the sandbox starts at, so that both agree on the time.
beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('10:00') }))
afterEach(() => void jest.useRealTimers())

test('the way in shows by itself a day before check-in', async () => {
  const sandbox = await open('renter')
  await see(/show here from Wed, 13 Jan at 2 pm — 24 hours before check-in/)
  expect(screen.queryByText(WAY_IN)).toBeNull()
  // Tuesday 10:00 plus 28 hours is Wednesday 14:00, just when the details open. The five minutes
  // after it let the card's next poll come round.
  sandbox.pass(28 * HOUR_MS)
  await pass(5 * MINUTE_MS)
  await see(WAY_IN)
  await see('📞 Call Lilian Atieno')
  await see('🆘 Safety help')
})

test('a host always sees it, a guest only of a stay that is still to come', async () => {
  await open('stayHost', 'completed')
  await see(WAY_IN)
  expect(screen.queryByText('🆘 Safety help')).toBeNull()
  screen.unmount()
  await open('renter', 'pending_payment')
  // Gives a read time to land, or the card could be missing merely because it is early.
  await pass(1000)
  expect(screen.queryByText('🔑 Arrival')).toBeNull()
})

test('a guest who only forgot to check in still finds the way in, until the time is over', async () => {
  // The third day after Tuesday lies within the stay. The safety button is gone because the status
  // no longer counts as coming.
  await open('renter', undefined, tuesdayAt('09:00', 3))
  await see(WAY_IN)
  expect(screen.queryByText('🆘 Safety help')).toBeNull()
  screen.unmount()
  // Noon on the day of check-out: a guest who missed check-in sees no card at all once access
  // isn't available.
  await open('renter', undefined, tuesdayAt('12:00', 4))
  await pass(1000)
  expect(screen.queryByText('🔑 Arrival')).toBeNull()
})
