import { useSyncExternalStore } from 'react'

import type { ChatMessage } from '@/core/api/records/chat'

import { chatSocket, isChatOpen } from './sockets'

/** Somebody who types. */
export type Typist = { userId: string; name: string }

type Ears = {
  /** The line is open, perhaps again: what was said before has to be asked for. */
  onLine: () => void
  onMessage: (message: ChatMessage) => void
  onTyping: (who: Typist) => void
}

/** Only one conversation is in front. Opened twice, it may come to the front before it leaves it. */
let inFront: { threadId: string } | undefined

/** Hears what is said in the conversation in front, until the returned function is called. */
export function hearConversation(threadId: string, { onLine, onMessage, onTyping }: Ears) {
  const socket = chatSocket()
  const subscribe = () => socket.say('subscribe', { threadId })
  const stop = socket.hear({
    connect: () => {
      subscribe()
      onLine()
    },
    'chat:message': (message: ChatMessage) => {
      if (message.threadId === threadId) onMessage(message)
    },
    'chat:typing': (who: Typist & { threadId: string }) => {
      if (who.threadId === threadId) onTyping(who)
    },
  })
  const own = { threadId }
  inFront = own
  if (socket.isOpen()) subscribe()
  return () => {
    stop()
    const isLeft = inFront === own || inFront?.threadId !== threadId
    // What is said without a line would go out late, when it comes back.
    if (isLeft && socket.isOpen()) socket.say('unsubscribe', { threadId })
  }
}

const onLineChange = (changed: () => void) =>
  chatSocket().hear({ connect: changed, disconnect: changed })

/** Whether what is said comes by itself: the chat's line stands. */
export const useChatLine = () => useSyncExternalStore(onLineChange, isChatOpen)

export function sayTyping(threadId: string) {
  const socket = chatSocket()
  if (socket.isOpen()) socket.say('typing', { threadId })
}
