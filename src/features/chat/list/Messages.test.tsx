import { threadId } from '@sandbox/chat/records'
import { idOf } from '@sandbox/ids'
import { personId, type Role } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { Messages } from './Messages'

const routes = { messages: Messages, 'chat/[id]': standIn('Conversation') }
const TEAM = threadId('team_general', idOf('team:rovers'))

async function open(as: Role = 'renter') {
  const sandbox = createSandbox()
  const asked: string[] = []
  await openApp('/messages', {
    routes,
    as,
    sandbox: {
      ...sandbox,
      fetch: (request) => {
        asked.push(decodeURIComponent(request.url))
        return sandbox.fetch(request)
      },
    },
  })
  const field = await screen.findByLabelText('Search conversations and messages')
  return {
    sandbox,
    asked,
    write: (role: Role, content: string) =>
      appWith(sandbox, sandbox.world.people.get(personId(role))!)(
        'POST',
        `/chat/threads/${TEAM}/messages`,
        { content },
      ),
    type: (text: string) => fireEvent.changeText(field, text),
  }
}

test('tells of each conversation who wrote last, and how much is new', async () => {
  const { write } = await open()
  await button('Mpaka Rovers, Team, 1 unread')
  await see('Victor Barasa: @asha_w can you take the left on Thursday?')
  await see('You: Perfect, thank you 🙏')
  await act(async () => {
    for (let nth = 0; nth < 99; nth++) await write('keeper', `Save ${nth}`)
  })
  await pass(20_000)
  await see('99+')
  await press('Mpaka Rovers, Team, 100 unread')
  await see('Conversation')
})

test('finds conversations by each letter, and messages once typing rests', async () => {
  const { type, asked } = await open()
  const victor = 'Victor Barasa, Direct message'
  await button(victor)
  type('team')
  await button(/^Mpaka Rovers/)
  expect(screen.queryByRole('button', { name: victor })).toBeNull()
  await pass(500)
  type('b')
  await pass(500)
  expect(screen.queryByText('MESSAGES')).toBeNull()
  type('I can')
  type(' BRING the bibs')
  await pass(500)
  const searched = asked.flatMap((url) => url.split('/search?q=')[1] ?? [])
  expect(searched).toEqual(['team', 'BRING the bibs'])
  await see('bring the bibs')
  await button('Message in Mpaka Rovers: I can bring the bibs.')

  type('zebra')
  await pass(500)
  await see('Nothing found for “zebra”.')
  loseConnection()
  type('zebras')
  await pass(3000)
  await see(/No connection/)
  expect(screen.queryByText(/^Nothing found/)).toBeNull()
})

test('a failed load is no empty list', async () => {
  const { sandbox } = await open('newcomer')
  await see('No messages yet')
  screen.unmount()
  loseConnection()
  await openApp('/messages', {
    routes,
    as: 'newcomer',
    sandbox: { ...sandbox, fetch: () => Promise.reject(new TypeError()) },
  })
  await pass(5000)
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Try again')
  await see('No messages yet')
})
