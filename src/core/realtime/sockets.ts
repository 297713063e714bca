import type { ManagerOptions, Socket, SocketOptions } from 'socket.io-client'

import { currentToken } from '@/core/api/client'
import { API_ORIGIN } from '@/core/api/config'
import { parsePlain } from '@/core/directionMarks'

/** The library is loaded when the first channel opens, which is after the first screen. */
function connect(address: string, options: Partial<ManagerOptions & SocketOptions>): Socket {
  // eslint-disable-next-line @typescript-eslint/no-require-imports -- an import would load it at once
  const { io } = require('socket.io-client') as typeof import('socket.io-client')
  return io(address, options)
}

/** What is done at the events of a channel, by their names. */
type Ears = Record<string, (payload: never) => void>

const plain = (payload: unknown) =>
  payload === undefined ? undefined : parsePlain(JSON.stringify(payload))

const TRY_AGAIN_MS = 10_000

/**
 * After a lost connection the library comes back by itself, but not after a word of the server: when
 * it has refused a phone that got no token in time, or has sent it away. Gives what ends the trying.
 */
function comeBack(socket: Socket): () => void {
  let next: ReturnType<typeof setTimeout> | undefined
  const tryLater = () => {
    clearTimeout(next)
    if (!socket.active) next = setTimeout(() => socket.connect(), TRY_AGAIN_MS)
  }
  socket.on('connect_error', tryLater)
  socket.on('disconnect', tryLater)
  return () => clearTimeout(next)
}

function lineOver(socket: Socket) {
  const stopTrying = comeBack(socket)
  return {
    isOpen: () => socket.connected,
    say: (event: string, payload: object) => void socket.emit(event, payload),
    /** Hears what comes until the returned function is called. */
    hear: (ears: Ears) => {
      const handlers = Object.entries(ears).map(
        ([event, hear]) => [event, (payload: unknown) => hear(plain(payload) as never)] as const,
      )
      for (const [event, handler] of handlers) socket.on(event, handler)
      return () => {
        for (const [event, handler] of handlers) socket.off(event, handler)
      }
    },
    close: () => {
      socket.disconnect()
      // Last, since closing a line is told like losing it.
      stopTrying()
    },
  }
}

/**
 * Each channel has one connection at most, opened at the first need and closed at sign-out. The
 * token is asked for at every attempt, so that a reconnect never uses one that ran out.
 */
function channel(namespace: '/chat' | '/live') {
  let line: ReturnType<typeof lineOver> | undefined
  return {
    open: () =>
      (line ??= lineOver(
        connect(API_ORIGIN + namespace, {
          transports: ['websocket'],
          forceNew: true,
          auth: (send) => {
            currentToken().then(
              (token) => send({ token }),
              () => send({}),
            )
          },
        }),
      )),
    isOpen: () => line?.isOpen() ?? false,
    close: () => {
      line?.close()
      line = undefined
    },
  }
}

const chat = channel('/chat')
const live = channel('/live')

export const chatSocket = chat.open
export const isChatOpen = chat.isOpen
export const closeChatSocket = chat.close
export const liveSocket = live.open
export const closeLiveSocket = live.close
