import type { Server as HttpServer } from 'node:http'

import { serve } from '@hono/node-server'
import { Server } from 'socket.io'

import type { Channel } from './hub'
import { createSandbox } from './sandbox'
import { PASSWORD, PEOPLE } from './seeds/people'

const port = Number(process.env.SANDBOX_PORT ?? 4010)
const sandbox = createSandbox()

const server = serve({ fetch: sandbox.fetch, port }, () => {
  const nameWidth = Math.max(...PEOPLE.map(({ record }) => record.full_name.length))
  console.log(`\nThe sandbox listens on http://localhost:${port}`)
  console.log(`Codes, mails and M-Pesa prompts it sends: http://localhost:${port}/\n`)
  console.log(`Who can sign in, each with the password ${PASSWORD}:`)
  for (const { phone, record, about } of PEOPLE) {
    const local = phone.replace('+254', '0')
    console.log(`  ${local}  ${record.full_name.padEnd(nameWidth)}  ${about}`)
  }
  console.log()
}) as HttpServer

const io = new Server(server, { cors: { origin: '*' }, transports: ['websocket'] })
for (const channel of ['chat', 'live'] satisfies Channel[]) {
  io.of(`/${channel}`).use((socket, next) => {
    const connection = sandbox.hub.connect(channel, socket.handshake.auth.token, (event, payload) =>
      socket.emit(event, payload),
    )
    if (!connection) return next(new Error('UNAUTHORIZED'))
    socket.onAny((event: string, payload: unknown) => connection.send(event, payload))
    socket.on('disconnect', connection.close)
    next()
  })
}
