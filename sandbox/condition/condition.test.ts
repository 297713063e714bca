import type { BookingCondition } from '@/core/api/records/condition'
import { CAR_ANGLES, HOUR_MS } from '@/rules'

import { jump } from '../bookings/jumps'
import { seededBookingId } from '../bookings/seed'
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
  return { sandbox, booking, owner, renter, photo, take, sign, read }
}

test('a car goes out and comes back with signed photos, and only then is its owner paid', async () => {
  const { sandbox, booking, owner, take, sign, read } = openCar()
  await take('checkout')
  await sign('checkout')
  await expect(take('return')).rejects.toThrow('BOOKING_NOT_IN_PROGRESS')

  const { latitude: lat, longitude: lng } = sandbox.world.listings.get(booking.listingId)!
  jump(sandbox, booking, 'start')
  await sandbox.appOf('parent')('POST', `/checkin/${ID}/gps`, { location: { lat, lng } })
  await owner('POST', `/bookings/${ID}/end`)
  sandbox.pass(72 * HOUR_MS)
  expect(booking.fundsReleasedAt).toBeNull()
  await expect(owner('POST', `/bookings/${ID}/release-now`)).rejects.toThrow('NOT_RELEASABLE')

  await expect(take('return', { odometer_reading: 47_000 })).rejects.toThrow('WENT_BACKWARDS')
  await take('return')
  await sign('return')
  sandbox.pass(10_000)
  expect(booking.fundsReleasedAt).not.toBeNull()
  expect((await read()).return).toMatchObject({ ai: { status: 'done', damageSuspected: false } })
  expect(sandbox.movedBy(booking)).toEqual({
    owner: booking.ownerPayout,
    renter: booking.depositAmount,
  })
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
