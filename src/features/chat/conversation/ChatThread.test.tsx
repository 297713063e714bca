import { setStringAsync } from 'expo-clipboard'

import { closeChatSocket } from '@/core/realtime/sockets'
import { seededBookingId } from '@sandbox/bookings/seed'
import { threadId } from '@sandbox/chat/records'
import { idOf } from '@sandbox/ids'
import { personId, type Role } from '@sandbox/people/seed'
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
  useSandbox,
  waitFor,
} from '@test/openApp'
import { heard, pass, press, see, standIn } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { ChatThread } from './ChatThread'

const routes = { 'thread/[id]': ChatThread, 'team/[id]': standIn('Team') }
const TEAM = threadId('team_general', idOf('team:rovers'))

/** Asha looks at a conversation, to which others write as well. */
async function open(about = TEAM) {
  closeChatSocket()
  const sandbox = createSandbox()
  const personOf = (role: Role) => sandbox.world.people.get(personId(role))!
  const app = (role: Role) => appWith(sandbox, personOf(role))
  const show = () => openApp(`/thread/${about}`, { routes, sandbox, as: 'renter' })
  await show()
  const field = await screen.findByLabelText('Message')
  return {
    sandbox,
    show,
    field,
    type: (text: string) => fireEvent.changeText(field, text),
    write: (role: Role, content: string) =>
      act(() => app(role)('POST', `/chat/threads/${about}/messages`, { content })),
    /** Their phone, with the conversation open. */
    phoneOf: (role: Role) => {
      const heard: string[] = []
      const token = sandbox.tokenOf(personOf(role))
      const line = sandbox.hub.connect('chat', token, (event) => heard.push(event))!
      line.send('subscribe', { threadId: about })
      return { heard, say: (event: string) => act(() => line.send(event, { threadId: about })) }
    },
    unread: () => app('renter')('GET', '/chat/unread'),
    said: async () => {
      const path = `/chat/threads/${about}/messages`
      const { messages } = await app('renter')<{ messages: { content: string }[] }>('GET', path)
      return messages.map(({ content }) => content)
    },
  }
}

test('people see each other type, and each message at once, which counts as read', async () => {
  const { write, phoneOf, unread, type } = await open()
  const victor = phoneOf('captain')
  await victor.say('typing')
  await see('Victor Barasa is typing…')
  await phoneOf('keeper').say('typing')
  await see('2 people are typing…')
  await write('captain', 'Six, not seven!')
  await see('Six, not seven!')
  await see('Linet Nekesa is typing…')
  await pass(5000)
  await see('4 members · tap for team')
  expect(await unread()).toEqual({ conversations: 0 })

  victor.heard.length = 0
  for (const text of ['  ', 'O', 'Ok']) type(text)
  expect(victor.heard).toEqual(['chat:typing'])
  await pass(3000)
  type('Okay')
  expect(victor.heard).toEqual(['chat:typing', 'chat:typing'])
})

test('a screen reader hears who wrote what, and at once what others write', async () => {
  heard()
  const { write, type } = await open()
  const bibs = await screen.findByLabelText(/^Linet Nekesa: I can bring the bibs\. · in reply to /)
  expect(heard()).toEqual([])
  await act(async () => fireEvent(bibs, 'accessibilityAction'))
  await press('Reply')
  type('Thanks')
  await press('Send')
  const thanks = /^You: Thanks · in reply to Linet Nekesa: I can bring the bibs\. · \d\d:\d\d$/
  expect(await screen.findByLabelText(thanks)).toBeOnTheScreen()
  await write('captain', 'Six, not seven!')
  await waitFor(() => expect(heard()).toEqual(['Victor Barasa: Six, not seven!']))
})

test('all messages are loaded every five minutes, and every 30 seconds once the line is lost', async () => {
  await open()
  const { fetch } = globalThis
  let loads = 0
  globalThis.fetch = (input, init) => {
    if (init?.method === 'GET' && /messages$/.test(String(input))) loads += 1
    return fetch(input, init)
  }
  const loadsIn = async (seconds: number) => {
    loads = 0
    await pass(seconds * 1000)
    return loads
  }
  expect(await loadsIn(280)).toBe(0)
  expect(await loadsIn(40)).toBe(1)
  act(closeChatSocket)
  expect(await loadsIn(31)).toBe(1)
  expect(await loadsIn(60)).toBe(2)
})

test('nothing is lost or sent twice on a bad line, and the same words can be said again', async () => {
  const { sandbox, said, type, field } = await open()
  const before = await said()
  // Without the live line, too.
  act(closeChatSocket)
  type(' On my way ')
  loseConnection()
  await press('Send')
  await see(/No connection/)
  expect(field).toHaveDisplayValue(' On my way ')
  useSandbox(sandbox)
  loseAnswers(/./)
  await press('Send')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Send')
  await pass(1000)
  expect(field).toHaveDisplayValue('')
  expect(await said()).toEqual([...before, 'On my way'])

  type('On my way')
  await press('Send')
  await pass(1000)
  expect(await said()).toEqual([...before, 'On my way', 'On my way'])
})

test('a message whose answer got lost is known by itself, and leaves its field', async () => {
  const { said, type, field } = await open()
  // What was copied may bring such marks along.
  type('\u202aOn my way\u202c')
  loseAnswers(/./)
  await press('Send')
  await pass(6000)
  expect(field).toHaveDisplayValue('')
  expect(screen.queryByText(/No connection/)).toBeNull()
  expect((await said()).filter((text) => text === 'On my way')).toHaveLength(1)
})

test('the same words can be said again, also after a lost answer and on another visit', async () => {
  const { sandbox, said, type, field, show } = await open()
  type('On my way')
  cutDuring(/messages$/)
  await press('Send')
  // It came by the live line.
  await pass(6000)
  expect(field).toHaveDisplayValue('')
  screen.unmount()
  useSandbox(sandbox)
  await show()
  await see('On my way')
  fireEvent.changeText(screen.getByLabelText('Message'), 'On my way')
  await press('Send')
  await pass(1000)
  expect((await said()).filter((text) => text === 'On my way')).toHaveLength(2)
})

test('a first try that arrives while it is looked for isn’t sent once more', async () => {
  const { sandbox, said, type, field } = await open()
  let first: Request | undefined
  let isThere = false
  const fetch = async (request: Request) => {
    if (request.method === 'POST' && !first) {
      first = request
      loseConnection()
      throw new TypeError('Network request failed')
    }
    const answer = await sandbox.fetch(request)
    if (first && !isThere && request.url.endsWith('/messages')) {
      isThere = true
      await act(async () => void (await sandbox.fetch(first!)))
    }
    return answer
  }
  useSandbox({ ...sandbox, fetch })
  type('On my way')
  await press('Send')
  await see(/No connection/)
  useSandbox({ ...sandbox, fetch })
  await press('Send')
  await pass(1000)
  expect(field).toHaveDisplayValue('')
  expect((await said()).filter((text) => text === 'On my way')).toHaveLength(1)
})

test('only what was sent leaves the field, and the rest is there another time', async () => {
  const { type, field, show } = await open()
  const bibs = await screen.findByText('I can bring the bibs.')
  type('First')
  slowDown(/messages/, 1000)
  await press('Send')
  type('First, second')
  await act(async () => fireEvent(bibs, 'longPress'))
  await press('Reply')
  await pass(2000)
  expect(field).toHaveDisplayValue(', second')
  await see('Replying to Linet Nekesa @linet_n')
  screen.unmount()
  await show()
  expect(await screen.findByDisplayValue(', second')).toBeOnTheScreen()
})

test('who leaves before a message has arrived doesn’t find it in its field again', async () => {
  const { type, show, said } = await open()
  type('On my way')
  slowDown(/messages/, 1000)
  await press('Send')
  screen.unmount()
  await pass(2000)
  expect((await said()).at(-1)).toBe('On my way')
  await show()
  await see('On my way')
  expect(await screen.findByLabelText('Message')).toHaveDisplayValue('')
})

test('a held message can be answered and copied, and names whom it is for', async () => {
  const { type, said } = await open()
  const hold = async () => {
    const bibs = await screen.findByText('I can bring the bibs.')
    await act(async () => fireEvent(bibs, 'longPress'))
  }
  await hold()
  await press('Copy')
  expect(setStringAsync).toHaveBeenCalledWith('I can bring the bibs.')
  await hold()
  await press('Reply')
  await see('Replying to Linet Nekesa @linet_n')
  type('Thanks @lin')
  await press('Linet Nekesa, @linet_n')
  await press('Send')
  await pass(1000)
  expect((await said()).at(-1)).toBe('Thanks @linet_n')
  expect(screen.queryByText(/^Replying to/)).toBeNull()
  expect(screen.getAllByText('I can bring the bibs.')).toHaveLength(2)

  await press(/^Mpaka Rovers/)
  await see('Team')
})

test('a phone number stays out of a booking’s chat, and in its field', async () => {
  const { type, field, said } = await open(threadId('booking', seededBookingId('completed')))
  await see(/with Brian Otieno$/)
  expect(screen.queryByRole('button', { name: /Lenana/ })).toBeNull()
  type('0712 345 678')
  await press('Send')
  await see(/^Not sent: phone numbers/)
  expect(field).toHaveDisplayValue('0712 345 678')
  type('Are you on WhatsApp?')
  await press('Send')
  await see(/^Heads up/)
  expect(await said()).not.toContain('0712 345 678')
})
