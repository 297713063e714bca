import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { at, postOnce } from '@/core/api/client'
import type { ChatMessage, ChatMessages, SentMessage } from '@/core/api/records/chat'
import { isRefusal } from '@/core/api/refusal'
import { readAgain } from '@/core/cache/readAgain'
import { useAuth } from '@/core/session/AuthProvider'

import { addMessage, conversationPath, conversationQuery } from '../queries'

/** What is on its way, or may have arrived without an answer. */
export type Sent = {
  text: string
  /** The id of the message that it answers. */
  answers?: string
  /** When the newest message before it was written. */
  after: number
}

type Sending = {
  /** Kept with what is typed: people may leave before it has arrived. */
  sent?: Sent
  onSend: (sent: Sent | undefined) => void
  /** Runs as soon as it is certain. */
  onArrived: (sent: Sent) => void
}

/** Sends messages to a conversation, each once, whatever becomes of the answers. */
export function useSending(
  { thread, messages }: ChatMessages,
  { sent, onSend, onArrived }: Sending,
) {
  const { me } = useAuth()
  const client = useQueryClient()
  const { run, busy, failure, clearError } = useAction()
  const sendOnce = useSendOnce()
  const arrived = useRef<Sent>(undefined)
  const [isWarned, setWarned] = useState(false)

  const findIn = (all: readonly ChatMessage[], { text, after }: Sent) =>
    all.find(
      ({ senderId, content, createdAt }) =>
        senderId === me?.id && content === text.trim() && Date.parse(createdAt) > after,
    )
  const finish = (own: Sent) => {
    if (arrived.current === own) return
    arrived.current = own
    onArrived(own)
  }

  // It may come by itself before its answer, or where that got lost.
  const lookFor = useEffectEvent(() => {
    if (!sent || !findIn(messages, sent)) return
    finish(sent)
    clearError()
  })
  useEffect(() => lookFor(), [messages, sent])

  const send = (text: string, answered?: ChatMessage) =>
    run(async () => {
      setWarned(false)
      const body = { content: text.trim(), reply_to_id: answered?.id }
      const newest = messages.at(-1)
      const after = newest ? Date.parse(newest.createdAt) : 0
      const own = { text, answers: answered?.id, after }
      // Tells it from the same words before it.
      const last = messages.findLast(({ senderId }) => senderId === me?.id)?.id
      onSend(own)
      try {
        const reply = await sendOnce<SentMessage | null, SentMessage>({
          what: { ...body, last },
          send: (wish) => postOnce(at`${conversationPath(thread.id)}/messages`, body, wish),
          find: async () => {
            const now = await readAgain(client, conversationQuery(thread.id))
            const message = findIn(now.messages, own)
            return message && { message }
          },
        })
        if (reply) addMessage(client, reply.message)
        else void client.invalidateQueries({ queryKey: conversationQuery(thread.id).queryKey })
        setWarned(Boolean(reply?.warning))
        finish(own)
      } catch (reason) {
        if (arrived.current === own) return
        if (isRefusal(reason)) onSend(undefined)
        throw reason
      }
    })
  return { send, busy, failure, isWarned }
}
