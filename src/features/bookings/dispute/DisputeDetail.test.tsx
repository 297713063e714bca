import type { ConditionRecord } from '@/core/api/records/condition'
import { refresh } from '@/core/cache/refresh'
import { kes } from '@/rules'
import { seededBookingId } from '@sandbox/bookings/seed'
import { recordsOf } from '@sandbox/condition/records'
import { addDispute, disputesOf } from '@sandbox/disputes/disputes'
import { personId } from '@sandbox/people/seed'
import { addManager, appWith } from '@sandbox/testClient'
import {
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox as connectTo,
} from '@test/openApp'
import { pass, press, see } from '@test/person'
import { loseSent, slowDown } from '@test/sandboxConnection'

import { ConditionScreen } from '../condition/ConditionScreen'
import { DisputeDetail } from './DisputeDetail'

const routes = { 'dispute/[id]': DisputeDetail, 'condition/[id]': ConditionScreen }

test('a message arrives once, and only what is typed on while it is sent stays', async () => {
  const sandbox = createSandbox()
  const [dispute] = disputesOf(sandbox.world).values()
  await openApp(`/dispute/${dispute?.id}`, { routes, sandbox, as: 'renter' })
  const field = await screen.findByLabelText('Message')
  fireEvent.changeText(field, 'The lights went out.')
  loseAnswers(/./)
  await press('Send')
  await see(/No connection/)
  connectTo(sandbox)

  slowDown(/dispute/, 1_000)
  await press('Send')
  fireEvent.changeText(field, 'The lights went out. At nine.')
  await pass(2_000)
  expect(field).toHaveDisplayValue('At nine.')
  await press('Send')
  await pass(2_000)
  expect(field).toHaveDisplayValue('')
  expect(dispute?.messages.slice(-2).map(({ body }) => body)).toEqual([
    'The lights went out.',
    'At nine.',
  ])
})

test('what somebody wrote on their other phone isn’t taken for a message that got lost', async () => {
  const sandbox = createSandbox()
  const [dispute] = disputesOf(sandbox.world).values()
  await openApp(`/dispute/${dispute?.id}`, { routes, sandbox, as: 'renter' })
  const field = await screen.findByLabelText('Message')
  fireEvent.changeText(field, 'The lights went out.')
  const asha = appWith(sandbox, sandbox.world.people.get(personId('renter'))!)
  await asha('POST', `/disputes/${dispute?.id}/messages`, { body: 'I have photos, too.' })
  loseSent(/messages$/)
  await press('Send')
  await see(/No connection/)
  expect(field).toHaveDisplayValue('The lights went out.')
})

test.each([
  ['somebody presses again', 'press', false],
  ['somebody presses again, with an older server', 'press', true],
  ['the page shows it later', 'read', false],
  ['the page had shown it before that', 'hear', false],
])('“Yes” is said as often as it is meant: its answer gets lost, and %s', async (_, how, isOld) => {
  const sandbox = createSandbox()
  sandbox.world.controls.olderServer = isOld
  const [dispute] = disputesOf(sandbox.world).values()
  const before = dispute!.messages.length
  const owner = appWith(sandbox, sandbox.world.people.get(personId('owner'))!)
  const address = `/dispute/${dispute?.id}`
  const { queryClient } = await openApp(address, { routes, sandbox, as: 'renter' })
  const showNews = async () => {
    await refresh(queryClient, 'booking')
    await new Promise((drawn) => setTimeout(drawn, 50))
  }
  const field = await screen.findByLabelText('Message')
  for (const times of [1, 2]) {
    fireEvent.changeText(field, 'Yes')
    cutDuring(/messages$/, how === 'hear' ? showNews : undefined)
    await press('Send')
    await pass(1_000)
    connectTo(sandbox)
    // Meanwhile, the other side says the same.
    await owner('POST', `/disputes/${dispute?.id}/messages`, { body: 'Yes' })
    if (how === 'press') await press('Send')
    if (how === 'read') void showNews()
    await pass(1_000)
    expect(field).toHaveDisplayValue('')
    expect(screen.queryByText(/No connection/)).toBeNull()
    const own = dispute!.messages.slice(before).filter(({ role }) => role === 'renter')
    expect(own.map(({ body }) => body)).toEqual(Array(times).fill('Yes'))
  }
})

test('whoever manages the place speaks for its owner', async () => {
  const sandbox = createSandbox()
  addManager(sandbox.world)
  const [dispute] = disputesOf(sandbox.world).values()
  await openApp(`/dispute/${dispute?.id}`, { routes, sandbox, as: 'manager' })
  fireEvent.changeText(await screen.findByLabelText('Message'), 'The lights are mended.')
  // The phone closes the app behind its gallery.
  screen.unmount()
  await openApp(`/dispute/${dispute?.id}`, { routes, sandbox, as: 'manager' })
  await press('Send')
  await see('The lights are mended.')
  expect(dispute?.messages.at(-1)).toMatchObject({
    authorId: personId('manager'),
    role: 'owner',
  })
})

test('staff decide, and can still look at the photos of the handover afterwards', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  const booking = world.bookings.get(seededBookingId('car'))!
  booking.status = 'disputed'
  const checkout = { signed: true, photos: [], notes: 'A scratch on the door', ai: null }
  recordsOf(world).set(booking.id, { checkout: checkout as Partial<ConditionRecord> as never })
  const dispute = addDispute(world, booking, {
    type: 'other',
    claimedAmount: 0,
    createdAt: world.now(),
    messages: [],
  })
  await openApp(`/dispute/${dispute.id}`, { routes, sandbox, as: 'staff' })
  await press('no fault')
  const reason = await screen.findByLabelText('Reason (shared with both parties)')
  fireEvent.changeText(reason, 'The scratch was there before.')
  await press('Submit decision')
  await see('Money has been settled to ZUVO wallets.')
  await press('Compare checkout ↔ return photos')
  await see('A scratch on the door')
  expect(screen.queryByText('Check before you sign')).toBeNull()
})

test('money that went back to a parent’s card isn’t said to be in a wallet', async () => {
  const sandbox = createSandbox()
  const [dispute] = disputesOf(sandbox.world).values()
  const { inside } = sandbox.world.bookings.get(dispute!.bookingId)!
  for (const payment of inside.payments) {
    Object.assign(payment, { by: 'family', payerId: personId('captain') })
  }
  await appWith(sandbox, sandbox.world.people.get(personId('staff'))!)(
    'PATCH',
    `/admin/disputes/${dispute?.id}/decision`,
    {
      decision: 'renter_wins',
      notes: 'Half of the pitch was dark.',
      renter_refund_cents: kes(500),
      owner_compensation_cents: 0,
    },
  )
  await openApp(`/dispute/${dispute?.id}`, { routes, sandbox, as: 'renter' })
  await see('Money has been settled.')
})
