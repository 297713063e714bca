/*
 * Takes seeded bookings through their jumps and arrivals, each at three times of day, and checks
 * what the app shows at the end. Arrivals go through the GPS route, jumps straight to the
 * function.
 */
import type { Booking } from '@/core/api/records/booking'

import { openSandbox, tuesdayAt } from '../testClient'
import { jump, jumpsOf, type Jump } from './jumps'
import { otherBookingId } from './seedKinds'

// Whoever tries the app at night wants to see the same.
describe.each(['02:30', '10:00', '23:45'])('at %s', (clock) => {
  // Each arrival adds a visit, so 5 used after two means the booking began with 3. The next_day
  // between them is needed, as a second visit on the same day is refused.
  test.each<[Parameters<typeof otherBookingId>[0], (Jump | 'arrive')[], Partial<Booking>]>([
    ['stay', ['way_in', 'start', 'arrive', 'nearly_over', 'over'], { status: 'active' }],
    ['portrait', ['balance', 'balance_over'], { status: 'cancelled_renter' }],
    ['day-pass', ['start', 'arrive', 'over', 'payout'], { fundsReleasedAt: expect.any(String) }],
    ['membership', ['arrive', 'next_day', 'arrive'], { status: 'active', visitsUsed: 5 }],
    ['pack', ['arrive', 'next_day', 'arrive', 'over'], { status: 'completed', visitsUsed: 5 }],
  ])('Asha’s %s can be taken through %j', async (name, steps, outcome) => {
    const sandbox = openSandbox(tuesdayAt(clock))
    const booking = sandbox.world.bookings.get(otherBookingId(name))!
    const app = sandbox.appOf('renter')
    const listing = sandbox.world.listings.get(booking.listingId)!
    const { latitude: lat, longitude: lng } = listing
    // Pools and gyms let nobody in at night, whatever is tried there.
    listing.openingHours = null

    for (const step of steps) {
      if (step === 'arrive') {
        await app('POST', `/checkin/${booking.id}/gps`, { location: { lat, lng } })
      } else {
        // jump doesn't check whether a step is on offer, so that is asserted first.
        expect(jumpsOf(booking)).toContain(step)
        jump(sandbox, booking, step)
      }
    }
    expect(await app('GET', `/bookings/${booking.id}`)).toMatchObject(outcome)
  })
})
