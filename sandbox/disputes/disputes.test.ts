import type { Booking } from '@/core/api/records/booking'
import type { Dispute } from '@/core/api/records/dispute'
import { HOUR_MS, kes } from '@/rules'

import { letIn } from '../bookings/checkIn'
import { outcomeOf } from '../bookings/outcome'
import { seededBookingId } from '../bookings/seed'
import { companyId } from '../companies/seed'
import { openSandbox, time, tuesdayAt } from '../testClient'

const REASON = 'The photos of the handover show it.'

/** Asha has played, and reports something half an hour later. */
async function openDispute(more: object = {}) {
  const sandbox = openSandbox()
  const { world, passUntil } = sandbox
  const { id } = await sandbox.book('renter', time('15:00', '16:00'))
  const booking = world.bookings.get(id)!
  passUntil(Date.parse(booking.startDatetime) - 60_000)
  const { latitude: lat, longitude: lng } = world.listings.get(booking.listingId)!
  await sandbox.appOf('renter')('POST', `/checkin/${id}/gps`, { location: { lat, lng } })
  passUntil(Date.parse(booking.endDatetime) + HOUR_MS)
  const report = (as: 'renter' | 'owner', what: object = {}) =>
    sandbox.appOf(as)<Dispute>('POST', `/bookings/${id}/dispute`, {
      type: 'not_as_described',
      description: 'Half of the pitch was under water.',
      claimed_cents: kes(500),
      ...what,
    })
  const dispute = await report('renter', more)
  const decide = (decision: string, [refund = 0, compensation = 0]: number[] = []) =>
    sandbox.appOf('staff')('PATCH', `/admin/disputes/${dispute.id}/decision`, {
      decision,
      renter_refund_cents: refund,
      owner_compensation_cents: compensation,
      notes: REASON,
    })
  return { sandbox, booking, dispute, report, decide }
}

test('nothing moves until ZUVO decides, and then exactly what was decided', async () => {
  const { sandbox, booking, dispute, decide, report } = await openDispute()
  sandbox.pass(72 * HOUR_MS)
  expect(sandbox.movedBy(booking)).toEqual({ renter: 0, owner: 0 })
  await expect(report('owner')).rejects.toThrow('ALREADY_DISPUTED')
  expect(await sandbox.appOf('staff')('GET', '/admin/disputes')).toContainEqual(
    expect.objectContaining({ id: dispute.id, slaBreached: true }),
  )

  const { ownerPayout } = booking
  await decide('split', [kes(300), kes(200)])
  expect(booking.status).toBe('refunded')
  // Whoever else has paid for it doesn't read that it was called off.
  expect(outcomeOf(booking)).toBe('completed')
  // 200 from a deposit or, without one, from ZUVO; 300 out of what the owner would have had.
  expect(sandbox.movedBy(booking)).toEqual({
    renter: kes(300) + Math.max(0, booking.depositAmount - kes(200)),
    owner: ownerPayout - kes(300) + kes(200),
  })
  await expect(decide('no_fault')).rejects.toThrow('DISPUTE_CLOSED')
})

test.each(['before', 'during', 'after'])(
  'what the renter pays for coming back late, %s the dispute, is the owner’s, whoever is right',
  async (when) => {
    const sandbox = openSandbox()
    const car = { category: 'car', pricePerHour: kes(6000), pricePerDay: null } as const
    const place = sandbox.addPlace('car', { ...car, depositRequired: true })
    const booking = await sandbox.book('renter', time('12:00', '13:00', { place }))
    const app = sandbox.appOf('renter')
    const path = `/bookings/${booking.id}`
    const { latitude: lat, longitude: lng } = sandbox.world.listings.get(place)!
    sandbox.passUntil(Date.parse(booking.startDatetime))
    await app('POST', `/checkin/${booking.id}/gps`, { location: { lat, lng } })
    sandbox.passUntil(Date.parse(booking.endDatetime) + HOUR_MS)
    const { overtimeCharge = 0 } = await app<Booking>('POST', `${path}/end`)
    const payIf = async (isNow: boolean) => {
      if (!isNow) return
      await app('POST', `${path}/overtime/pay`, {})
      sandbox.pass(5000)
    }

    await payIf(when === 'before')
    const wanted = {
      type: 'not_as_described',
      description: 'It smelled of fish.',
      claimed_cents: 0,
    }
    const { id } = await app<Dispute>('POST', `${path}/dispute`, wanted)
    await payIf(when === 'during')
    const rentalCents = booking.totalCharged - booking.depositAmount
    await sandbox.appOf('staff')('PATCH', `/admin/disputes/${id}/decision`, {
      decision: 'renter_wins',
      renter_refund_cents: rentalCents,
      owner_compensation_cents: 0,
      notes: REASON,
    })
    await payIf(when === 'after')
    expect(overtimeCharge).toBeGreaterThan(booking.depositAmount)
    expect(sandbox.movedBy(booking)).toEqual({ renter: rentalCents, owner: overtimeCharge })
  },
)

test('a company has back all that it paid for a car, but for having been late', async () => {
  const sandbox = openSandbox()
  const { addPlace, appOf, passUntil, personOf, world } = sandbox
  const freight = world.companies.get(companyId('freight'))!
  Object.assign(freight, { bookingLimitCents: null, monthlyLimitCents: null })
  personOf('booker').record.licence_status = 'verified'
  const place = addPlace('car', { category: 'car', pricePerHour: kes(1200), depositRequired: true })
  // Its people pay four fifths.
  const rate = { company_ref: freight.ref, discount_bps: 2000, listing_ids: [place] }
  await appOf('owner')('POST', '/owner/company-rates', rate)

  const app = appOf('booker')
  const { id } = await app<Booking>('POST', '/bookings', time('12:00', '13:00', { place }))
  const path = `/bookings/${id}`
  const before = freight.walletCents
  await app('POST', `${path}/pay-company`, { company_id: freight.id })
  passUntil(tuesdayAt('12:00'))
  letIn(sandbox, world.bookings.get(id)!)
  passUntil(tuesdayAt('13:10'))
  const booking = await app<Booking>('POST', `${path}/end`)
  const wanted = { type: 'other', description: 'It smelled of fish.', claimed_cents: 0 }
  const dispute = await app<Dispute>('POST', `${path}/dispute`, wanted)
  await appOf('staff')('PATCH', `/admin/disputes/${dispute.id}/decision`, {
    decision: 'renter_wins',
    renter_refund_cents: booking.totalCharged - booking.depositAmount,
    owner_compensation_cents: 0,
    notes: REASON,
  })
  expect(booking.overtimeFromDeposit).toBeGreaterThan(0)
  expect(before - freight.walletCents).toBe(booking.overtimeFromDeposit)
})

test.each([
  ['renter_wins', [0, kes(100)], 'RENTER_WINS_NO_COMPENSATION'],
  ['owner_wins', [kes(100), 0], 'OWNER_WINS_NO_REFUND'],
  ['renter_wins', [kes(90_000), 0], 'REFUND_EXCEEDS_PAID'],
  ['owner_wins', [0, kes(90_000)], 'ESCALATE_TO_INSURER'],
])('refuses amounts that don’t fit: %s with %j', async (decision, amounts, refusal) => {
  const { sandbox, booking, decide } = await openDispute()
  await expect(decide(decision, amounts)).rejects.toThrow(refusal)
  expect(sandbox.movedBy(booking)).toEqual({ renter: 0, owner: 0 })
})

test('a dispute is the business of its two sides and of ZUVO alone', async () => {
  const { sandbox, dispute } = await openDispute()
  const path = `/disputes/${dispute.id}`
  await expect(sandbox.appOf('captain')('GET', path)).rejects.toThrow('NOT_FOUND')
  await expect(sandbox.appOf('owner')('GET', '/admin/disputes')).rejects.toThrow('FORBIDDEN')
  await sandbox.appOf('owner')('POST', `${path}/messages`, { body: 'It had rained all night.' })
  const { messages } = await sandbox.appOf('staff')<Dispute>('GET', path)
  expect(messages.map(({ role }) => role)).toEqual(['renter', 'owner'])
})

test('a booking that starts out disputed has its dispute, and one that is paid out gets none', async () => {
  const { appOf } = openSandbox()
  const about = (name: 'disputed' | 'refunded') => `/bookings/${seededBookingId(name)}/dispute`
  expect((await appOf('owner')<Dispute>('GET', about('disputed'))).messages).not.toEqual([])
  const wanted = { type: 'other', description: 'It was too loud there.', claimed_cents: 0 }
  await expect(appOf('renter')<Booking>('POST', about('refunded'), wanted)).rejects.toThrow(
    'DISPUTE_WINDOW_CLOSED',
  )
})
