import type { SupportTicket } from '@/core/api/records/support'
import { refresh } from '@/core/cache/refresh'
import { seededBookingId } from '@sandbox/bookings/seed'
import { personId } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox as connectTo,
  waitFor,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'
import { loseSent } from '@test/sandboxConnection'

import { Ticket } from '../ticket/Ticket'
import { NewRequest } from './NewRequest'

const routes = {
  'help/new': NewRequest,
  'help/ticket/[id]': Ticket,
  'booking/[id]': standIn('Booking'),
}

async function open(address: string) {
  const sandbox = createSandbox()
  const asha = appWith(sandbox, sandbox.world.people.get(personId('renter'))!)
  const answer = (id: string, message: string) =>
    act(async () => {
      const body = JSON.stringify({ message })
      const request = new Request(`http://s/sandbox/support/${id}/answer`, { method: 'POST', body })
      await sandbox.fetch(request)
      // As the live channel does.
      await refresh(queryClient, 'notification')
    })
  const { queryClient } = await openApp(address, { routes, sandbox, as: 'renter' })
  return {
    sandbox,
    queryClient,
    answer,
    requests: () => asha<SupportTicket[]>('GET', '/support/tickets'),
    read: (id = '') => asha<SupportTicket>('GET', `/support/tickets/${id}`),
  }
}

const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

const TO_ZUVO = 'Send to ZUVO support'

test('a question about a booking becomes one request, also when its answer gets lost', async () => {
  const about = `bookingId=${seededBookingId('completed')}&bookingTitle=Mpaka&topic=bookings`
  const { sandbox, requests, read } = await open(`/help/new?${about}`)
  const before = (await requests()).length
  await see('Mpaka')
  await type('Tell us what happened', 'x ')
  expect(await button(TO_ZUVO)).toBeDisabled()
  await type('Tell us what happened', 'The gate stays shut.')

  loseConnection()
  await press(TO_ZUVO)
  await see(/No connection/)
  connectTo(sandbox)
  loseAnswers(/./)
  await press(TO_ZUVO)
  await pass(6000)
  await see(/No connection/)
  connectTo(sandbox)
  await press(TO_ZUVO)
  await see(/^⏳ A person will reply by/)
  expect(await requests()).toHaveLength(before + 1)
  const [{ id } = {}] = await requests()
  expect((await read(id)).booking).toMatchObject({ id: seededBookingId('completed') })
  await press(/^BOOKING/)
  await see('Booking')
})

test('an older request that ZUVO answers meanwhile isn’t taken for the one that got lost', async () => {
  const { sandbox, answer, requests } = await open('/help/new?topic=other&message=Where%20is%20it')
  const before = await requests()
  await answer(before[0]?.id ?? '', 'We are looking into it.')
  loseSent(/tickets$/)
  await press(TO_ZUVO)
  await see(/No connection/)
  connectTo(sandbox)
  await press(TO_ZUVO)
  await see(/^⏳ A person will reply by/)
  expect(await requests()).toHaveLength(before.length + 1)
})

test('nothing is asked without a topic, nor about a booking that was taken away', async () => {
  const { requests, read } = await open('/help/new?topic=weather&bookingId=gone&message=Rain')
  const before = (await requests()).length
  await press(TO_ZUVO)
  await see(/Pick what it’s about\./)
  expect(await requests()).toHaveLength(before)
  await press('🆘 Safety')
  await see(/^In danger right now/)
  await press('💬 Something else')
  expect(screen.queryByText(/^In danger right now/)).toBeNull()
  await press('Not about a booking')
  await press(TO_ZUVO)
  await see('Something else · HLP-2027-00002')
  const [{ id } = {}] = await requests()
  expect((await read(id)).booking).toBeUndefined()
})

test('ZUVO’s answer shows at once, and what is solved can be opened again', async () => {
  const { answer, requests, read, sandbox } = await open('/help/new?topic=other&message=Hello')
  await press(TO_ZUVO)
  await see(/^⏳/)
  const [{ id = '' } = {}] = await requests()
  await answer(id, 'How can we help?')
  await see('How can we help?')
  await see('ZUVO support')
  expect(screen.queryByText(/^⏳/)).toBeNull()

  await press('✅ My problem is solved')
  await press('Solved')
  await see('Marked as solved')
  expect(screen.queryByText('✅ My problem is solved')).toBeNull()

  await type('Reply', 'It’s back.')
  loseAnswers(/./)
  await press('Send')
  await pass(6000)
  await see(/No connection/)
  expect(screen.getByLabelText('Reply')).toHaveDisplayValue('It’s back.')
  connectTo(sandbox)
  await press('Send')
  await pass(1000)
  expect(screen.getByLabelText('Reply')).toHaveDisplayValue('')
  const { status, messages } = await read(id)
  expect([status, messages.filter(({ body }) => body === 'It’s back.').length]).toEqual(['open', 1])
})

test('opened again from a booking, it is about that again, with what was typed', async () => {
  const address = `/help/new?bookingId=${seededBookingId('completed')}&bookingTitle=Mpaka`
  await open(address)
  await see('Mpaka')
  await type('Tell us what happened', 'The gate stays shut.')
  await press('Not about a booking')
  expect(screen.queryByText('Mpaka')).toBeNull()
  screen.unmount()
  await open(address)
  await see('Mpaka')
  expect(await screen.findByLabelText('Tell us what happened')).toHaveDisplayValue(
    'The gate stays shut.',
  )
})

test('“No” and “solved” count as often as they are meant, also when their answers get lost', async () => {
  const { requests, read, sandbox, queryClient } = await open('/help/new?topic=other&message=Hello')
  await press(TO_ZUVO)
  await see(/^⏳/)
  const [{ id = '' } = {}] = await requests()
  for (const times of [1, 2]) {
    await type('Reply', 'No')
    cutDuring(/messages$/)
    await press('Send')
    await see(/No connection/)
    connectTo(sandbox)
    await press('Send')
    await pass(1000)
    expect(screen.getByLabelText('Reply')).toHaveDisplayValue('')
    const { status, messages } = await read(id)
    expect([status, messages.filter(({ body }) => body === 'No').length]).toEqual(['open', times])

    await press('✅ My problem is solved')
    cutDuring(/resolve$/)
    await press('Solved')
    await see(/No connection/)
    connectTo(sandbox)
    expect((await read(id)).status).toBe('resolved')
    // The page tells what nobody could tell then.
    await act(() => refresh(queryClient, 'notification'))
    await see('Marked as solved')
    await waitFor(() => expect(screen.queryByText(/No connection/)).toBeNull())
  }
})
