import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { ChatMessage, ChatMessages, SentMessage } from '@/core/api/records/chat'
import { isRefusal } from '@/core/api/refusal'
import { readAgain } from '@/core/cache/readAgain'
import { useAuth } from '@/core/session/AuthProvider'

import { addMessage, conversationPath, conversationQuery } from '../queries'

type Sent = { text: string; answered?: ChatMessage }

/** What is on its way, or may have arrived without an answer. */
type Sending = Sent & { isIt: (message: ChatMessage) => boolean }

/**
 * Sends messages to a conversation, each once, whatever becomes of the answers. `onSent` gets what
 * has arrived, as soon as that is certain.
 */
export function useSending({ thread, messages }: ChatMessages, onSent: (sent: Sent) => void) {
  const { me } = useAuth()
  const client = useQueryClient()
  const { run, busy, failure, clearError } = useAction()
  const sendOnce = useSendOnce()
  const sending = useRef<Sending>(undefined)
  /** Tells a message from the same words before it. */
  const nth = useRef(0)
  const [isWarned, setWarned] = useState(false)

  const finish = () => {
    if (!sending.current) return
    onSent(sending.current)
    sending.current = undefined
    nth.current += 1
  }

  // It may come by itself before its answer, or where that got lost.
  const lookFor = useEffectEvent(() => {
    if (!sending.current || !messages.some(sending.current.isIt)) return
    finish()
    clearError()
  })
  useEffect(() => lookFor(), [messages])

  const send = (text: string, answered?: ChatMessage) =>
    run(async () => {
      setWarned(false)
      const body = { content: text.trim(), reply_to_id: answered?.id }
      const known = new Set(messages.map(({ id }) => id))
      const isIt = ({ id, senderId, content }: ChatMessage) =>
        senderId === me?.id && content === body.content && !known.has(id)
      const own = { text, answered, isIt }
      sending.current = own
      try {
        const sent = await sendOnce<SentMessage | null, SentMessage>({
          what: { ...body, nth: nth.current },
          send: () => api('POST', at`${conversationPath(thread.id)}/messages`, body),
          find: async () => {
            const now = await readAgain(client, conversationQuery(thread.id))
            const message = now.messages.find(isIt)
            return message && { message }
          },
        })
        if (sent) addMessage(client, sent.message)
        else void client.invalidateQueries({ queryKey: conversationQuery(thread.id).queryKey })
        setWarned(Boolean(sent?.warning))
        finish()
      } catch (reason) {
        if (sending.current !== own) return
        if (isRefusal(reason)) sending.current = undefined
        throw reason
      }
    })
  return { send, busy, failure, isWarned }
}
