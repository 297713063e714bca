import type { Server as HttpServer } from 'node:http'
import { serve } from '@hono/node-server'

import { CIRCLES, PASSWORD, PEOPLE } from './people/seed'
import { createSandbox } from './sandbox'
import { openSockets } from './sockets'

const TICK_MS = 500

const port = Number(process.env.SANDBOX_PORT ?? 4010)
const sandbox = createSandbox()

/** Everybody's number to type, their name and what they are good for. */
function whoCanSignIn() {
  const nameWidth = Math.max(...PEOPLE.map(({ record }) => record.full_name.length))
  return CIRCLES.flatMap(({ name, people }) => [
    `\n  ${name}`,
    ...people.map(
      ({ phone, record, about }) =>
        `  ${phone.replace('+254', '0')}  ${record.full_name.padEnd(nameWidth)}  ${about}`,
    ),
  ]).join('\n')
}

const server = serve({ fetch: sandbox.fetch, port }, () =>
  console.log(`
The sandbox stands in for the ZUVO server. Codes, mails and M-Pesa prompts that it
sends are at http://localhost:${port}

Who can sign in, each with the password ${PASSWORD}:
${whoCanSignIn()}
`),
) as HttpServer
// By itself it closes a connection that has been idle for 5 seconds, and Android looks for that only
// after 10: whoever pressed in between would read “No connection”.
server.keepAliveTimeout = 65_000

const sockets = openSockets(server, sandbox)
setInterval(() => {
  sandbox.tick()
  if (sandbox.world.controls.offline) sockets.cut()
}, TICK_MS)
