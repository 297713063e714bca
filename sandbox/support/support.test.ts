import type { SupportTicket, SupportTicketItem } from '@/core/api/records/support'
import { HOUR_MS } from '@/rules'

import { seededBookingId } from '../bookings/seed'
import { openSandbox, tuesdayAt } from '../testClient'
import { support } from './area'
import { requestsOf } from './requests'

test('a request waits for ZUVO, then for the person, is solved and opened again', async () => {
  const sandbox = openSandbox(tuesdayAt('21:30'))
  const asha = sandbox.appOf('renter')
  const asked = { topic: 'payments', message: ' Paid twice: QK12345678, call 0712 345 678 ' }
  const { id, ...request } = await asha<SupportTicket>('POST', '/support/tickets', asked)
  const path = `/support/tickets/${id}`
  expect(request).toMatchObject({
    status: 'open',
    subject: asked.message.trim(),
    replyDueAt: new Date(tuesdayAt('08:30', 1)).toISOString(),
  })

  // Asking again doesn't put it off.
  sandbox.pass(HOUR_MS / 4)
  const { replyDueAt } = await asha<SupportTicket>('POST', `${path}/messages`, { message: 'And?' })
  expect(replyDueAt).toBe(request.replyDueAt)

  await sandbox.call(`/sandbox/support/${id}/answer`, { message: 'One is on its way back.' })
  expect(sandbox.world.sent.at(-1)).toMatchObject({ kind: 'push', route: `/help/ticket/${id}` })
  expect((await asha<SupportTicketItem[]>('GET', '/support/tickets'))[0]).toMatchObject({
    id,
    status: 'pending',
    last: { role: 'staff', body: 'One is on its way back.' },
  })
  expect(await asha('POST', `${path}/resolve`)).toMatchObject({ status: 'resolved' })
  const again = { message: 'It isn’t there.' }
  expect(await asha('POST', `${path}/messages`, again)).toMatchObject({ status: 'open' })
  await expect(sandbox.appOf('owner')('GET', path)).rejects.toThrow('NOT_FOUND')
})

test('what somebody asked goes with their account', async () => {
  const sandbox = openSandbox()
  const asked = { topic: 'account', message: 'Delete me: 0712 345 678.' }
  await sandbox.appOf('renter')('POST', '/support/tickets', asked)
  support.forget?.(sandbox, sandbox.personOf('renter'))
  expect(JSON.stringify(requestsOf(sandbox.world))).not.toContain('0712')
  const { ref } = await sandbox.appOf('owner')<SupportTicket>('POST', '/support/tickets', asked)
  expect(ref).toMatch(/-00003$/)
})

test.each([
  [{ topic: 'weather', message: 'Rain?' }, 'INVALID_TOPIC'],
  [{ topic: 'other', message: '  ' }, 'MESSAGE_REQUIRED'],
  [{ topic: 'bookings', message: 'Where?', booking_id: 'gone' }, 'BOOKING_NOT_FOUND'],
  [
    { topic: 'bookings', message: 'Whose?', booking_id: seededBookingId('completed') },
    'BOOKING_NOT_FOUND',
  ],
])('refuses %j: %s', async (question, refusal) => {
  const app = openSandbox().appOf('captain')
  await expect(app('POST', '/support/tickets', question)).rejects.toThrow(refusal)
})
