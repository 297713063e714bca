import { setTokenProvider } from '@/core/api/client'
import { personId } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'
import { useSandbox as connectTo } from '@test/sandboxConnection'

import { chatSocket, closeChatSocket } from './sockets'

test('a phone that is refused tries again every ten seconds, until it is let in or closed', async () => {
  jest.useFakeTimers()
  const sandbox = createSandbox()
  const token = sandbox.tokenOf(sandbox.world.people.get(personId('renter'))!)
  connectTo(sandbox)
  closeChatSocket()
  const renew = jest.fn(() => Promise.reject<string>(new Error('offline')))
  setTokenProvider(renew)
  const pass = async (seconds: number) => {
    await jest.advanceTimersByTimeAsync(seconds * 1000)
    return renew.mock.calls.length
  }

  chatSocket()
  expect(await pass(9)).toBe(1)
  expect(await pass(20)).toBe(3)
  closeChatSocket()
  expect(await pass(60)).toBe(3)

  const line = chatSocket()
  await pass(5)
  renew.mockResolvedValue(token)
  expect(line.isOpen()).toBe(false)
  expect(await pass(5)).toBe(5)
  expect(line.isOpen()).toBe(true)
  expect(await pass(60)).toBe(5)
  closeChatSocket()
  expect(await pass(60)).toBe(5)
  jest.useRealTimers()
})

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
