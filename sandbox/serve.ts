import type { Server as HttpServer } from 'node:http'
import { serve } from '@hono/node-server'

import { PASSWORD, PEOPLE } from './people/seed'
import { createSandbox } from './sandbox'
import { openSockets } from './sockets'

const TICK_MS = 500

const port = Number(process.env.SANDBOX_PORT ?? 4010)
const sandbox = createSandbox()

const server = serve({ fetch: sandbox.fetch, port }, () => {
  const nameWidth = Math.max(...PEOPLE.map(({ record }) => record.full_name.length))
  console.log(
    '\nThe sandbox stands in for the ZUVO server. Codes, mails and M-Pesa prompts that it',
  )
  console.log(`sends are at http://localhost:${port}\n`)
  console.log(`Who can sign in, each with the password ${PASSWORD}:`)
  for (const { phone, record, about } of PEOPLE) {
    const local = phone.replace('+254', '0')
    console.log(`  ${local}  ${record.full_name.padEnd(nameWidth)}  ${about}`)
  }
  console.log()
}) as HttpServer

const sockets = openSockets(server, sandbox)
setInterval(() => {
  sandbox.tick()
  if (sandbox.world.controls.offline) sockets.cut()
}, TICK_MS)
