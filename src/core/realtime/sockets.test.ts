import { setTokenProvider } from '@/core/api/client'
import { personId } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'
import { useSandbox as connectTo } from '@test/sandboxConnection'

import { chatSocket, closeChatSocket } from './sockets'

test('what others say comes without marks that turn text round, until nobody listens', async () => {
  const sandbox = createSandbox()
  const asha = sandbox.world.people.get(personId('renter'))!
  connectTo(sandbox)
  closeChatSocket()
  setTokenProvider(async () => sandbox.tokenOf(asha))
  const heard: unknown[] = []
  const stop = chatSocket().hear({
    'chat:unread': () => heard.push('unread'),
    'chat:typing': (who) => heard.push(who),
  })
  await Promise.resolve()
  const tell = () => {
    sandbox.hub.tell(asha.id, 'chat', 'chat:unread')
    sandbox.hub.tell(asha.id, 'chat', 'chat:typing', {
      name: '\u202eZawadi',
      says: ['KES \u2067500'],
    })
  }
  tell()
  const all = ['unread', { name: 'Zawadi', says: ['KES 500'] }]
  expect(heard).toEqual(all)
  stop()
  tell()
  expect(heard).toEqual(all)
})
