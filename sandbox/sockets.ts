import type { Server as HttpServer } from 'node:http'
import { Server } from 'socket.io'

import type { Channel } from './hub'
import type { Sandbox } from './sandbox'

const CHANNELS: Channel[] = ['chat', 'live']

/** Opens the live channels to real apps. */
export function openSockets(server: HttpServer, { world, hub }: Sandbox) {
  const io = new Server(server, {
    cors: { origin: '*' },
    transports: ['websocket'],
    allowRequest: (_, answer) => answer(null, !world.controls.offline),
  })
  for (const channel of CHANNELS) {
    io.of(`/${channel}`).use((socket, next) => {
      const connection = hub.connect(channel, socket.handshake.auth.token, (event, payload) =>
        socket.emit(event, payload),
      )
      if (!connection) return next(new Error('UNAUTHORIZED'))
      socket.onAny((event: string, payload: unknown) => connection.send(event, payload))
      socket.on('disconnect', connection.close)
      next()
    })
  }

  return {
    /**
     * Cuts every line, as a lost connection does: apps come back at once. After a proper goodbye from
     * the server they would wait.
     */
    cut: () => {
      for (const channel of CHANNELS) {
        for (const socket of io.of(`/${channel}`).sockets.values()) socket.conn.close()
      }
    },
    close: () => io.close(),
  }
}
