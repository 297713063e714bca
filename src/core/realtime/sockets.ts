import { io, type Socket } from 'socket.io-client'

import { currentToken } from '@/core/api/client'
import { API_ORIGIN } from '@/core/api/config'

/**
 * Each channel has one connection at most, opened at the first need and closed at sign-out. The
 * token is asked for at every attempt, so that a reconnect never uses one that ran out.
 */
function channel(namespace: '/chat' | '/live') {
  let socket: Socket | undefined
  return {
    open: () =>
      (socket ??= io(API_ORIGIN + namespace, {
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
