import { kes } from '@/rules'
import { seededBookingId } from '@sandbox/bookings/seed'
import { personId } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import { askForShare } from '@sandbox/teams/shares'
import { appWith } from '@sandbox/testClient'
import { createSandbox, openApp, screen } from '@test/openApp'
import { pass, see } from '@test/person'

import { BookingDetail } from '../detail/BookingDetail'

test.each([
  ['while there is a dispute', null, true],
  ['after a small refund', 0.1, true],
  ['once all of the rental is back', 1, false],
])('what teammates still owe is in sight %s: %s of it', async (_, part, isShown) => {
  const sandbox = createSandbox()
  const { world } = sandbox
  world.controls.promptsWait = true
  const booking = world.bookings.get(seededBookingId('disputed'))!
  booking.teamId = teamId('rovers')
  const linet = { name: 'Linet Nekesa', personId: personId('keeper') }
  const share = { amount: kes(300), payeeId: booking.renterId }
  askForShare(sandbox, booking, { of: 'squad', ...linet, ...share })
  if (part !== null) {
    const staff = appWith(sandbox, world.people.get(personId('staff'))!)
    const { id } = await staff<{ id: string }>('GET', `/bookings/${booking.id}/dispute`)
    await staff('PATCH', `/admin/disputes/${id}/decision`, {
      decision: 'renter_wins',
      notes: 'It was dark on one side.',
      renter_refund_cents: part * (booking.totalCharged - booking.depositAmount),
      owner_compensation_cents: 0,
    })
  }
  const routes = { 'booking/[id]': BookingDetail }
  await openApp(`/booking/${booking.id}`, { routes, sandbox, as: 'renter' })
  await see(part === null ? /^⚖️ Dispute open/ : '⚖️ Dispute resolved')
  await pass(1000)
  if (isShown) await see('SPLIT PAYMENT')
  else expect(screen.queryByText(/^SPLIT PAYMENT|Split the cost/)).toBeNull()
})

test('what teammates pay of a game on the family isn’t promised to the wallet', async () => {
  const sandbox = createSandbox()
  const booking = sandbox.world.bookings.get(seededBookingId('confirmed'))!
  booking.teamId = teamId('rovers')
  for (const payment of booking.inside.payments) {
    Object.assign(payment, { by: 'family', payerId: personId('parent') })
  }
  const linet = { name: 'Linet Nekesa', personId: personId('keeper') }
  const share = { amount: kes(300), payeeId: booking.renterId }
  askForShare(sandbox, booking, { of: 'squad', ...linet, ...share })
  const routes = { 'booking/[id]': BookingDetail }
  await openApp(`/booking/${booking.id}`, { routes, sandbox, as: 'renter' })
  await see('✅ Wanjiku Njeri (paid)')
  await see(/ · paid shares go to Wanjiku Njeri$/)
})
