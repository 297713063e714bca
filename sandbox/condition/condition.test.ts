import type { Booking } from '@/core/api/records/booking'
import type { BookingCondition } from '@/core/api/records/condition'
import type { DeletionCheck } from '@/core/api/records/user'
import type { WalletSummary } from '@/core/api/records/wallet'
import { BOOKING_QR_GRACE_MS, CAR_ANGLES, DAY_MS, GROUP_RULES, HOUR_MS, MINUTE_MS } from '@/rules'

import { jump } from '../bookings/jumps'
import { seededBookingId } from '../bookings/seed'
import { whyTaken } from '../listings/taken'
import type { Role } from '../people/seed'
import { openSandbox, tuesdayAt } from '../testClient'

const ID = seededBookingId('car')
const PATH = `/bookings/${ID}/condition`

type Target = { fields: { public_id: string; signature: string }; public_id: string }

/** Wanjiku hires Esther's car tomorrow from eight to eight. */
function openCar(clock = '10:00') {
  const sandbox = openSandbox(tuesdayAt(clock))
  const booking = sandbox.world.bookings.get(ID)!
  const [owner, renter] = [sandbox.appOf('carHost'), sandbox.appOf('parent')]

  const photo = async (as: Role, path = PATH) => {
    const { fields, public_id } = await sandbox.appOf(as)<Target>('POST', `${path}/upload-target`)
    const form = new FormData()
    Object.entries(fields).forEach(([name, value]) => form.append(name, value))
    form.append('file', new Blob(['photo']), 'photo.jpg')
    await sandbox.fetch(new Request('http://sandbox/v1/uploads', { method: 'POST', body: form }))
    return public_id
  }
  const take = async (type: string, more: object = {}) => {
    const photos = await Promise.all(
      CAR_ANGLES.map(async (angle) => ({ angle, public_id: await photo('carHost') })),
    )
    const body = { type, photos, odometer_reading: 47_243, fuel_level: 'full', ...more }
    await owner('POST', PATH, body)
  }
  const sign = (type: string) => renter('POST', `${PATH}/sign`, { type })
  const read = () => renter<BookingCondition>('GET', PATH)
  /** Wanjiku drives it for a while. */
  const drive = async () => {
    const { latitude: lat, longitude: lng } = sandbox.world.listings.get(booking.listingId)!
    jump(sandbox, booking, 'start')
    await renter('POST', `/checkin/${ID}/gps`, { location: { lat, lng } })
  }
  const end = () => owner('POST', `/bookings/${ID}/end`)
  const release = () => owner('POST', `/bookings/${ID}/release-now`)
  return { sandbox, booking, owner, renter, photo, take, sign, read, drive, end, release }
}

const REPORT_HOURS = GROUP_RULES.car.disputeWindowHours

test('a car goes out and comes back with signed photos, and its owner can be paid at once', async () => {
  const { sandbox, booking, take, sign, read, drive, end, release } = openCar()
  await take('checkout')
  await expect(take('return')).rejects.toThrow('BOOKING_NOT_IN_PROGRESS')
  await drive()
  await expect(take('return')).rejects.toThrow('CHECKOUT_NOT_SIGNED')
  await sign('checkout')
  await end()
  await expect(take('return', { odometer_reading: 47_000 })).rejects.toThrow('WENT_BACKWARDS')
  await take('return')
  await expect(release()).rejects.toThrow('NOT_RELEASABLE')
  await sign('return')
  sandbox.pass(10_000)
  expect((await read()).return).toMatchObject({ ai: { status: 'done', damageSuspected: false } })
  const money = { owner: booking.ownerPayout, renter: booking.depositAmount }
  await release()
  expect(sandbox.movedBy(booking)).toEqual(money)
  sandbox.pass(REPORT_HOURS * HOUR_MS)
  expect(sandbox.movedBy(booking)).toEqual(money)
})

test.each([
  ['the day before', DAY_MS - HOUR_MS, 30 * MINUTE_MS],
  ['ten minutes before the start', 10 * MINUTE_MS, 10 * MINUTE_MS],
])('whoever signs for a car %s is checked in as soon as that is open', async (_, early, since) => {
  const { sandbox, booking, renter, take, sign } = openCar()
  await take('checkout')
  const start = Date.parse(booking.startDatetime)
  sandbox.passUntil(start - early)
  await sign('checkout')
  sandbox.passUntil(start + 2 * HOUR_MS)
  expect(booking).toMatchObject({
    status: 'active',
    timer: { status: 'running', actualStart: new Date(start - since).toISOString() },
  })
  expect(await renter('GET', '/notifications')).toMatchObject({
    items: expect.arrayContaining([expect.objectContaining({ title: 'You’re checked in' })]),
  })
})

test('whoever has signed for a car can’t cancel and keep it', async () => {
  const { sandbox, booking, owner, renter, take, sign } = openCar()
  await take('checkout')
  sandbox.passUntil(Date.parse(booking.startDatetime) - 12 * HOUR_MS)
  await sign('checkout')
  for (const [method, path] of [['GET', 'cancellation'] as const, ['POST', 'cancel'] as const]) {
    await expect(renter(method, `/bookings/${ID}/${path}`)).rejects.toThrow('ALREADY_IN_USE')
  }
  // They may still agree on it.
  await owner('POST', `/bookings/${ID}/cancel`)
  expect(booking.status).toBe('cancelled_owner')
})

test('a car isn’t handed over any more once its hirer counts as a no-show', async () => {
  const { sandbox, booking, take, sign } = openCar()
  await take('checkout')
  sandbox.passUntil(Date.parse(booking.startDatetime) + BOOKING_QR_GRACE_MS)
  expect(booking.timer?.status).toBe('no_show')
  await expect(sign('checkout')).rejects.toThrow('CHECKIN_CLOSED')
  await expect(take('return')).rejects.toThrow('CHECKIN_CLOSED')
})

test('without photos of its return, the deposit goes back in time and the payout waits for them', async () => {
  const { sandbox, booking, owner, renter, take, drive, end } = openCar()
  const releasedFor = async (app: typeof owner) =>
    (await app<Booking>('GET', `/bookings/${ID}`)).fundsReleasedAt
  const inWallet = async (app: typeof owner) => {
    const { pending_earnings, held_deposits } = await app<WalletSummary>('GET', '/wallet')
    return [...pending_earnings, ...held_deposits].filter(
      ({ booking_ref }) => booking_ref === booking.bookingRef,
    )
  }
  await drive()
  await end()
  expect(await owner('GET', '/notifications')).toMatchObject({
    items: [{ title: 'Take the return photos', data: { route: `/condition/${ID}?type=return` } }],
  })
  // “End session” brings no car back: the time to report something begins at its paid end.
  sandbox.passUntil(Date.parse(booking.endDatetime) + REPORT_HOURS * HOUR_MS - 1)
  expect(sandbox.movedBy(booking)).toEqual({ owner: 0, renter: 0 })
  sandbox.pass(1)
  expect(sandbox.movedBy(booking)).toEqual({ owner: 0, renter: booking.depositAmount })
  expect(await releasedFor(renter)).toBe(new Date(sandbox.world.now()).toISOString())
  expect(await releasedFor(owner)).toBeNull()
  expect(await inWallet(renter)).toEqual([])
  expect(await inWallet(owner)).toMatchObject([{ waits_for: 'return_photos' }])

  // Nobody has signed anything.
  await take('return')
  sandbox.pass(1000)
  expect(await releasedFor(owner)).not.toBeNull()
  expect(sandbox.movedBy(booking)).toEqual({
    owner: booking.ownerPayout,
    renter: booking.depositAmount,
  })
})

test('a car whose rental was ended early is free again, and its money on the way, from the photos on', async () => {
  const { sandbox, booking, take, drive, end } = openCar()
  await drive()
  await end()
  const whyNot = () => {
    const listing = sandbox.world.listings.get(booking.listingId)!
    const [start, end] = [new Date(sandbox.world.now()), new Date(booking.endDatetime)]
    return whyTaken(sandbox.world, listing, { start, end, spots: 1 })
  }
  sandbox.pass(REPORT_HOURS * HOUR_MS)
  expect([whyNot(), sandbox.movedBy(booking).renter]).toEqual(['SLOT_TAKEN', 0])

  await take('return')
  expect(whyNot()).toBeNull()
  sandbox.pass(REPORT_HOURS * HOUR_MS - 1)
  expect(sandbox.movedBy(booking)).toEqual({ owner: 0, renter: 0 })
  sandbox.pass(1)
  expect(sandbox.movedBy(booking)).toEqual({
    owner: booking.ownerPayout,
    renter: booking.depositAmount,
  })
})

test('whoever has a car out can’t close their account, though “End session” was pressed', async () => {
  const { booking, renter, take, drive, end } = openCar()
  booking.depositAmount = 0
  const blockers = async () =>
    (await renter<DeletionCheck>('GET', '/users/me/deletion')).blockers.map(({ code }) => code)
  await drive()
  await end()
  expect(await blockers()).toContain('BOOKINGS_ACTIVE')
  await take('return')
  expect(await blockers()).not.toContain('BOOKINGS_ACTIVE')
})

test('a renter who complains first doesn’t keep the photos of the return out of the dispute', async () => {
  const { booking, renter, take, sign, read, drive, end, release } = openCar()
  await take('checkout')
  await drive()
  await end()
  const complaint = { type: 'not_as_described', description: 'It smelled of fish.' }
  await renter('POST', `/bookings/${ID}/dispute`, { ...complaint, claimed_cents: 0 })
  await take('return')
  await sign('return')
  expect((await read()).return).toMatchObject({ signed: true })
  // The money stays where it is until ZUVO has decided.
  await expect(release()).rejects.toThrow('NOT_RELEASABLE')
  expect(booking.status).toBe('disputed')
})

test('the renter can sign by a code, which only the right one does', async () => {
  const { sandbox, owner, take, read } = openCar()
  await take('checkout', { notes: '  ' })
  await owner('POST', `${PATH}/send-otp`, { type: 'checkout' })
  const { code, to } = sandbox.world.sent.at(-1)!
  expect(to).toBe(sandbox.personOf('parent').phone)

  const enter = (otp?: string) => owner('POST', `${PATH}/sign`, { type: 'checkout', otp })
  await expect(enter()).rejects.toThrow('OTP_REQUIRED')
  await expect(enter('nope')).rejects.toThrow('OTP_INCORRECT')
  await enter(code)
  expect((await read()).checkout).toMatchObject({ signed: true, notes: null })
  await expect(enter(code)).rejects.toThrow('ALREADY_SIGNED')
})

test('takes no photos too early, from the renter or of something else', async () => {
  await expect(openCar('07:00').take('checkout')).rejects.toThrow('TOO_EARLY_FOR_CHECKOUT')
  const { renter, photo, take } = openCar()
  await expect(renter('POST', PATH, { type: 'checkout' })).rejects.toThrow('OWNER_ONLY')
  const public_id = await photo('carHost', `/bookings/${ID}/photos`)
  const photos = CAR_ANGLES.map((angle) => ({ angle, public_id }))
  await expect(take('checkout', { photos })).rejects.toThrow('PHOTO_NOT_FOR_BOOKING')
})
