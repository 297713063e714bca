import type { Server as HttpServer } from 'node:http'
import { serve } from '@hono/node-server'

import type { createSandbox } from './sandbox'
import { openSockets } from './sockets'

const TICK_MS = 500

/** Opens a sandbox to apps, at the port that the environment names. Ends once they can call it. */
export async function serveSandbox(sandbox: ReturnType<typeof createSandbox>): Promise<string> {
  const port = Number(process.env.SANDBOX_PORT ?? 4010)
  const server = await new Promise<HttpServer>((resolve) => {
    const opened = serve({ fetch: sandbox.fetch, port }, () => resolve(opened)) as HttpServer
  })
  // By itself it closes a connection that has been idle for 5 seconds, and Android looks for that only
  // after 10: whoever pressed in between would read “No connection”.
  server.keepAliveTimeout = 65_000

  const sockets = openSockets(server, sandbox)
  setInterval(() => {
    sandbox.tick()
    if (sandbox.world.controls.offline) sockets.cut()
  }, TICK_MS)
  return `http://localhost:${port}`
}
