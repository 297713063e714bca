import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client'

import { currentToken } from '@/core/api/client'
import { API_ORIGIN } from '@/core/api/config'

/** The library is loaded when the first channel opens, which is after the first screen. */
function connect(address: string, options: Partial<ManagerOptions & SocketOptions>): Socket {
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- an import would load it at once
  const { io } = require('socket.io-client') as typeof import('socket.io-client')
  return io(address, options)
}

/**
 * Each channel has one connection at most, opened at the first need and closed at sign-out. The
 * token is asked for at every attempt, so that a reconnect never uses one that ran out.
 */
function channel(namespace: '/chat' | '/live') {
  let socket: Socket | undefined
  return {
    open: () =>
      (socket ??= connect(API_ORIGIN + namespace, {
        transports: ['websocket'],
        forceNew: true,
        auth: (send) => {
          currentToken().then(
            (token) => send({ token }),
            () => send({}),
          )
        },
      })),
    close: () => {
      socket?.disconnect()
      socket = undefined
    },
  }
}

const chat = channel('/chat')
const live = channel('/live')

export const chatSocket = chat.open
export const closeChatSocket = chat.close
export const liveSocket = live.open
export const closeLiveSocket = live.close
