/*
 * Checks that the time a no-show has paid for stays theirs until the rental is fully refunded. A
 * shared helper books a place, lets the check-in pass and hands back two actions: the renter's
 * dispute and another person's quote for the remaining time. The tests repeat that quote after
 * each change to see whether the time is still held. The last test looks at the same booking from
 * the host's side.
 */
import type { Dispute } from '@/core/api/records/dispute'
import type { ListingSchedule } from '@/core/api/records/listing'
import { kes, MINUTE_MS } from '@/rules'

import { idOf } from '../ids'
import { listingId } from '../listings/place'
import { dayAfter, openSandbox, PITCH, time, tuesdayAt } from '../testClient'

const FLAT = listingId('riverside-flat')

/**
 * Days run from 10:00 to 10:00, so 1 to 4 is three days, beginning on the day after the sandbox's
 * Tuesday.
 */
const days = (place: string, from: number, to: number) => ({
  listing_id: place,
  start: new Date(tuesdayAt('10:00', from)).toISOString(),
  end: new Date(tuesdayAt('10:00', to)).toISOString(),
})
const nights = (from: number, to: number) => ({
  listing_id: FLAT,
  check_in: dayAfter(from),
  check_out: dayAfter(to),
  guests: 2,
})

type Missed = { path: string; paidFor: object; rest: object; missedAt: number }

const CAR = idOf('a car')
/**
 * In each case the rest lies inside what was paid for and begins after missedAt. For the pitch,
 * 15:00 to 17:00 is paid, it counts as missed at 15:30, and 16:00 to 17:00 is wanted.
 */
const MISSED = {
  'hours of a pitch': {
    path: '/bookings',
    paidFor: time('15:00', '17:00'),
    rest: time('16:00', '17:00'),
    missedAt: tuesdayAt('15:30'),
  },
  'days of a car': {
    path: '/bookings',
    paidFor: days(CAR, 1, 4),
    rest: days(CAR, 2, 4),
    missedAt: tuesdayAt('10:30', 1),
  },
  'nights of a flat': {
    path: '/bookings/stays',
    paidFor: nights(1, 5),
    rest: nights(3, 5),
    missedAt: tuesdayAt('08:00', 2),
  },
} satisfies Record<string, Missed>

/** Asha has paid for a time, and nobody presses check-in. Somebody else wants the rest of it. */
async function miss({ path, paidFor, rest, missedAt }: Missed) {
  const sandbox = openSandbox()
  sandbox.addPlace('a car', { category: 'car', pricePerDay: kes(5000) })
  sandbox.personOf('booker').record.licence_status = 'verified'
  const { id } = await sandbox.book('renter', paidFor, path)
  const booking = sandbox.world.bookings.get(id)!
  // A minute beyond the limit, so that the result doesn't hang on what happens at that exact
  // moment.
  sandbox.passUntil(missedAt + MINUTE_MS)
  expect(booking.timer?.status).toBe('no_show')
  const report = () =>
    sandbox.appOf('renter')<Dispute>('POST', `/bookings/${id}/dispute`, {
      type: 'not_as_described',
      description: 'We were there, and half of the lights were out.',
      claimed_cents: 0,
    })
  return {
    sandbox,
    booking,
    report,
    // A function, not a result, because the tests ask for the same quote again after the booking
    // has changed.
    wantRest: () => sandbox.appOf('booker')('POST', `${path}/quote`, rest),
  }
}

test.each(Object.entries(MISSED))(
  'the %s that a no-show has paid for are sold to nobody else, nor during a dispute',
  async (_, time) => {
    const { sandbox, booking, report, wantRest } = await miss(time)
    await expect(wantRest()).rejects.toThrow('SLOT_TAKEN')
    await report()
    expect(booking.status).toBe('disputed')
    await expect(wantRest()).rejects.toThrow('SLOT_TAKEN')
    // Without the booking the same quote works, which proves that it was the only thing in the way
    // and that the request itself is valid.
    sandbox.world.bookings.delete(booking.id)
    await expect(wantRest()).resolves.toBeDefined()
  },
)

test('it is free again once all of the rental has gone back, not after a part of it', async () => {
  // Each call opens a sandbox of its own through miss, so the half refund can't affect the full
  // one. The deposit is taken off first, since part is a share of the rental alone.
  const settleWith = async (part: number) => {
    const { sandbox, booking, report, wantRest } = await miss(MISSED['hours of a pitch'])
    const { id } = await report()
    await sandbox.appOf('staff')('PATCH', `/admin/disputes/${id}/decision`, {
      decision: 'renter_wins',
      renter_refund_cents: part * (booking.totalCharged - booking.depositAmount),
      owner_compensation_cents: 0,
      notes: 'The lights were out.',
    })
    // Both refunds end in this status, so the status by itself can't tell whether the time is
    // free.
    expect(booking.status).toBe('refunded')
    return wantRest()
  }
  await expect(settleWith(0.5)).rejects.toThrow('SLOT_TAKEN')
  await expect(settleWith(1)).resolves.toBeDefined()
})

test('its host sees that it is taken, and can’t block it either', async () => {
  const { sandbox, booking } = await miss(MISSED['hours of a pitch'])
  const host = sandbox.appOf('owner')
  const { start: from, end: to } = time('15:00', '23:00')
  const { bookings } = await host<ListingSchedule>(
    'GET',
    `/listings/${PITCH}/schedule?from=${from}&to=${to}`,
  )
  expect(bookings.find(({ id }) => id === booking.id)).toMatchObject({ keepsTime: true })
  // Lies within the missed booking of 15:00 to 17:00, whose no-show would otherwise make the pitch
  // look empty.
  const { start, end } = time('16:00', '17:00')
  await expect(host('POST', `/listings/${PITCH}/blocks`, { start, end })).rejects.toThrow(
    'BLOCK_CONFLICTS_BOOKING',
  )
})
