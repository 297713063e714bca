import { once } from 'node:events'
import type { Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { serve } from '@hono/node-server'
import { io, type Socket } from 'socket.io-client'

import { closeAccount } from './people/closing'
import { personId } from './people/seed'
import { createSandbox } from './sandbox'
import { openSockets } from './sockets'

const sandbox = createSandbox()
const renterId = personId('renter')
const renter = sandbox.world.people.get(renterId)
const server = serve({ fetch: sandbox.fetch, port: 0 }) as Server
const sockets = openSockets(server, sandbox)
const opened: Socket[] = []

function connect(channel: string, token: unknown) {
  const { port } = server.address() as AddressInfo
  const socket = io(`http://localhost:${port}/${channel}`, {
    transports: ['websocket'],
    forceNew: true,
    auth: { token },
    reconnectionDelay: 20,
  })
  opened.push(socket)
  return socket
}

const heard = (socket: Socket, event: string) =>
  new Promise<unknown>((resolve) => socket.once(event, resolve))

beforeAll(async () => {
  if (!server.listening) await once(server, 'listening')
})

afterAll(async () => {
  for (const socket of opened) socket.disconnect()
  await sockets.close()
})

it('lets nobody in without a good token', async () => {
  for (const token of [undefined, 'dev:someone', `dev:${renterId}.0000000000000000`]) {
    expect(await heard(connect('live', token), 'connect_error')).toMatchObject({
      message: 'UNAUTHORIZED',
    })
  }
})

it('tells an app that its account was closed while it had no connection', async () => {
  const { world, tokenOf } = sandbox
  const teen = world.people.get(personId('teen'))!
  closeAccount(sandbox, teen)
  await heard(connect('live', tokenOf(teen)), 'live:account-closed')
})

it('brings events to the right person and channel, also after the line was cut', async () => {
  if (!renter) throw new Error('No renter')
  const live = connect('live', sandbox.tokenOf(renter))
  const chat = connect('chat', sandbox.tokenOf(renter))
  await Promise.all([heard(live, 'connect'), heard(chat, 'connect')])
  const received: unknown[] = []
  live.on('live:wallet', (payload) => received.push(payload))
  chat.on('live:wallet', () => received.push('on the wrong channel'))

  const tellAndWait = async (payload: string) => {
    sandbox.hub.tell(personId('owner'), 'live', 'live:wallet', 'for somebody else')
    sandbox.hub.tell(renterId, 'live', 'live:wallet', payload)
    sandbox.hub.tell(renterId, 'live', 'done')
    await heard(live, 'done')
  }
  await tellAndWait('first')

  sandbox.world.controls.offline = true
  sockets.cut()
  await heard(live, 'disconnect')
  await new Promise((resolve) => live.io.once('reconnect_error', resolve))
  sandbox.world.controls.offline = false
  await heard(live, 'connect')
  await tellAndWait('second')

  expect(received).toEqual(['first', 'second'])
})

it('hears what the app sends, and from whom', async () => {
  if (!renter) throw new Error('No renter')
  const typing = new Promise((resolve) =>
    sandbox.hub.on('typing', ({ personId }, payload) => resolve({ personId, payload })),
  )
  connect('chat', sandbox.tokenOf(renter)).emit('typing', { threadId: '1' })
  expect(await typing).toEqual({ personId: renterId, payload: { threadId: '1' } })
})
