import { kes } from '@/rules'
import { seededBookingId } from '@sandbox/bookings/seed'
import { personId, type Role } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import { createSandbox, fireEvent, openApp, screen } from '@test/openApp'
import { pass, press, see } from '@test/person'

import { BookingDetail } from './BookingDetail'

const LATE = {
  timer: { actualStart: null, status: 'ended', overtimeMinutes: 8 },
  overtimeCharge: kes(120),
  overtimeOwed: kes(120),
} as const

/** Asha has complained, and still owes Brian for having been late. `isOver`: ZUVO has decided. */
async function openDisputed(as: Role, isOver: boolean) {
  const sandbox = createSandbox()
  const booking = sandbox.world.bookings.get(seededBookingId('disputed'))!
  const path = `/bookings/${booking.id}/dispute`
  const appOf = (role: Role) => appWith(sandbox, sandbox.world.people.get(personId(role))!)
  if (isOver) {
    const { id } = await appOf('renter')<{ id: string }>('GET', path)
    await appOf('staff')('PATCH', `/admin/disputes/${id}/decision`, {
      decision: 'split',
      notes: 'It was dark on one side.',
      renter_refund_cents: kes(100),
      owner_compensation_cents: 0,
    })
  }
  Object.assign(booking, LATE)
  await openApp(`/booking/${booking.id}`, {
    routes: { 'booking/[id]': BookingDetail },
    sandbox,
    as,
  })
  await see(isOver ? '⚖️ Dispute resolved' : '⚖️ Dispute open — funds frozen')
  return booking
}

describe.each([
  ['while a dispute is open', false],
  ['after a dispute', true],
])('%s', (_, isOver) => {
  test('a renter can pay for having been late', async () => {
    const booking = await openDisputed('renter', isOver)
    await see('Overtime 8 min: KES 120, KES 120 still to pay.')
    await press('Pay KES 120 with M-Pesa')
    await pass(10_000)
    await see('Overtime 8 min: KES 120.')
    expect(booking.overtimeOwed).toBe(0)
  })

  test('the host can let it go', async () => {
    const booking = await openDisputed('owner', isOver)
    await see('Overtime 8 min: KES 120 when the renter pays.')
    await press('Let it go')
    await see('Let KES 120 go?')
    fireEvent.press(screen.getAllByRole('button', { name: 'Let it go' }).at(-1)!)
    await see('Overtime KES 120: let go by the owner — settled outside ZUVO.')
    expect(booking).toMatchObject({ overtimeOwed: 0, overtimeSettledHow: 'waived' })
  })
})
