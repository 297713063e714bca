import type { Booking, CancellationPreview, StayAccess } from '@/core/api/records/booking'
import type { StayQuote } from '@/core/api/records/quote'
import { kes, ownerFeeFor, stayEarlyReleaseCents } from '@/rules'

import { newOffer } from '../../listings/offers'
import { listingId } from '../../listings/place'
import type { Role } from '../../people/seed'
import { dayAfter, openSandbox, PITCH, tuesdayAt } from '../../testClient'
import { letIn } from '../checkIn'

const FLAT = listingId('riverside-flat')

/** From a Tuesday on; the flat is let from two to four guests. */
const nights = (from: number, to: number, guests = 2) => ({
  listing_id: FLAT,
  check_in: dayAfter(from),
  check_out: dayAfter(to),
  guests,
})

const quoteOf = (wanted: object, sandbox = openSandbox()) =>
  sandbox.appOf('renter')<StayQuote>('POST', '/bookings/stays/quote', wanted)

test('a stay costs its nights, guests and cleaning, each shown, and the sum is what is paid', async () => {
  // Thursday to Sunday, with a guest more than the price includes.
  const quote = await quoteOf(nights(2, 5, 3))
  expect(quote).toMatchObject({
    units: { count: 3 },
    nightLines: [
      { cents: kes(5000) },
      { cents: kes(6000), label: 'Weekend' },
      { cents: kes(6000), label: 'Weekend' },
    ],
    extraGuestsCents: kes(1500),
    cleaningCents: kes(1000),
    discountCents: 0,
    baseCents: kes(18_500),
  })
  const { platformFeeCents, protectionFeeCents, feesTotalCents, depositCents } = quote
  expect(kes(19_500) + platformFeeCents + protectionFeeCents).toBe(feesTotalCents)
  expect(feesTotalCents + (depositCents ?? 0)).toBe(quote.totalChargedCents)

  const aWeek = await quoteOf(nights(6, 13))
  expect(aWeek.discountCents).toBe(kes(3700))
})

test.each([
  ['the cheaper night', 10, { baseCents: kes(9000), offer: undefined }],
  ['the offer', 15, { baseCents: kes(8500), offer: { discountCents: kes(1500) } }],
])(
  'nobody gets a cheaper night and an offer, but the lower of them: %s',
  async (_, percent, what) => {
    const sandbox = openSandbox()
    const { inside } = Object.assign(sandbox.world.listings.get(FLAT)!, {
      priceRules: [{ kind: 'weekly', days: [2], from: 0, to: 1440, adjustBps: -2000 }],
    })
    const runs = { startsAt: 0, endsAt: tuesdayAt('10:00', 9) }
    inside.offers = [
      newOffer({ category: 'stays_apartment' }, { kind: 'launch', percent, ...runs }),
    ]
    const quote = await quoteOf(nights(1, 3), sandbox)
    expect({ offer: undefined, ...quote }).toMatchObject(what)
    const shown = quote.nightLines.reduce((sum, { cents }) => sum + cents, 0)
    expect(shown - (quote.offer?.discountCents ?? 0)).toBe(quote.baseCents)
  },
)

test('a stay that is too short, too full, taken or too late is refused', async () => {
  const sandbox = openSandbox()
  await sandbox.book('booker', nights(3, 5), '/bookings/stays')
  const refused = (wanted: object) => expect(quoteOf(wanted, sandbox)).rejects
  await refused(nights(1, 2)).toThrow('BELOW_MINIMUM_NIGHTS')
  await refused(nights(1, 3, 5)).toThrow('TOO_MANY_GUESTS')
  await refused(nights(-1, 2)).toThrow('INVALID_DATES')
  await refused(nights(2, 4)).toThrow('SLOT_TAKEN')
  await refused({ ...nights(1, 3), listing_id: PITCH }).toThrow('NOT_A_STAY')
  // One leaves in the morning, the next comes in the afternoon.
  await expect(quoteOf(nights(1, 3), sandbox)).resolves.toBeDefined()
  await expect(quoteOf(nights(5, 7), sandbox)).resolves.toBeDefined()
  sandbox.passUntil(tuesdayAt('18:00'))
  await refused(nights(0, 2)).toThrow('TOO_SOON')
})

test('a guest learns the way in a day before, and nobody else ever does', async () => {
  const sandbox = openSandbox()
  const { id } = await sandbox.book('renter', nights(2, 4), '/bookings/stays')
  const read = (role: Role = 'renter') =>
    sandbox.appOf(role)<StayAccess>('GET', `/bookings/${id}/stay-access`)
  const { inside } = sandbox.world.listings.get(FLAT)!
  const early = await read()
  expect(early).toEqual({
    available: false,
    revealAt: new Date(tuesdayAt('14:00', 1)).toISOString(),
    checkInMin: 14 * 60,
    checkOutMin: 10 * 60,
  })
  await expect(read('booker')).rejects.toThrow('BOOKING_NOT_FOUND')

  sandbox.passUntil(tuesdayAt('14:00', 1))
  expect(await read()).toMatchObject({
    available: true,
    address: 'Riverside Drive, Westlands, Nairobi',
    access: inside.stay?.access,
    contact: { name: 'Lilian Atieno', phone: expect.stringMatching(/^\+254/) },
  })
  const page = await sandbox.appOf('booker')('GET', `/listings/${FLAT}`)
  expect(JSON.stringify(page)).not.toContain(inside.stay?.access)
  expect(page).not.toHaveProperty('inside')

  const booking = sandbox.world.bookings.get(id)!
  booking.status = 'disputed'
  await expect(sandbox.appOf('staff')('GET', `/bookings/${id}`)).resolves.toBeDefined()
  await expect(read('staff')).rejects.toThrow('FORBIDDEN')

  booking.status = 'confirmed'
  await sandbox.appOf('renter')('POST', `/bookings/${id}/cancel`, {})
  expect(await read()).toMatchObject({ available: false })
})

test('leaving late costs an eighth of a night an hour, from the deposit, and all money adds up', async () => {
  const sandbox = openSandbox()
  const { id } = await sandbox.book('renter', nights(1, 3), '/bookings/stays')
  const app = sandbox.appOf('renter')
  const { latitude: lat, longitude: lng } = sandbox.world.listings.get(FLAT)!
  sandbox.passUntil(tuesdayAt('21:00', 1))
  await app('POST', `/checkin/${id}/gps`, { location: { lat, lng } })
  sandbox.passUntil(tuesdayAt('10:30', 3))
  // A night is KES 5,000, so KES 10 a minute.
  expect(await app('POST', `/bookings/${id}/end`)).toMatchObject({ overtimeCharge: kes(300) })
  sandbox.passUntil(tuesdayAt('10:29', 5))
  const booking = await app<Booking>('GET', `/bookings/${id}`)
  expect(booking.fundsReleasedAt).toBeNull()
  sandbox.passUntil(tuesdayAt('10:30', 5))

  const rentalCents = 2 * kes(5000) + kes(1000)
  expect(sandbox.movedBy(booking)).toEqual({
    renter: booking.depositAmount - kes(300),
    owner: rentalCents - ownerFeeFor(rentalCents) + kes(300),
  })
})

test('before the end of the nights that are paid for, only the guest can check out', async () => {
  const sandbox = openSandbox()
  const { id } = await sandbox.book('renter', nights(1, 3), '/bookings/stays')
  sandbox.passUntil(tuesdayAt('14:00', 1))
  letIn(sandbox, sandbox.world.bookings.get(id)!)
  const checkOut = () => sandbox.appOf('stayHost')('POST', `/bookings/${id}/end`)

  sandbox.passUntil(tuesdayAt('09:59', 3))
  await expect(checkOut()).rejects.toThrow('ONLY_GUEST_CHECKS_OUT')
  sandbox.passUntil(tuesdayAt('10:00', 3))
  expect(await checkOut()).toMatchObject({ status: 'completed' })
})

test('the host of a long stay has a week’s money while the guest is still there', async () => {
  const sandbox = openSandbox()
  const { id } = await sandbox.book('renter', nights(1, 15), '/bookings/stays')
  const app = sandbox.appOf('renter')
  const read = () => app<Booking>('GET', `/bookings/${id}`)
  const { latitude: lat, longitude: lng } = sandbox.world.listings.get(FLAT)!
  sandbox.passUntil(tuesdayAt('14:00', 1))
  await app('POST', `/checkin/${id}/gps`, { location: { lat, lng } })
  const { ownerPayout } = await read()

  sandbox.passUntil(tuesdayAt('13:59', 2))
  expect(sandbox.movedBy(await read()).owner).toBe(0)
  sandbox.passUntil(tuesdayAt('14:00', 2))
  expect(sandbox.movedBy(await read()).owner).toBe(stayEarlyReleaseCents(ownerPayout, 14))
  sandbox.passUntil(tuesdayAt('10:00', 15))
  await app('POST', `/bookings/${id}/end`)
  sandbox.passUntil(tuesdayAt('10:00', 17))
  expect(sandbox.movedBy(await read()).owner).toBe(ownerPayout)
})

test('a late cancellation costs half of the nights; cleaning and deposit come back', async () => {
  const sandbox = openSandbox()
  const booking = await sandbox.book('renter', nights(2, 4), '/bookings/stays')
  const app = sandbox.appOf('renter')
  const terms = await app<CancellationPreview>('GET', `/bookings/${booking.id}/cancellation`)
  expect(terms).toMatchObject({
    refundPercent: 50,
    renterRefundCents: kes(5500) + kes(1000) + booking.depositAmount,
  })
  await app('POST', `/bookings/${booking.id}/cancel`, {})
  expect(sandbox.movedBy(booking)).toEqual({
    renter: terms.renterRefundCents,
    owner: kes(5500) - ownerFeeFor(kes(5500)),
  })
})
