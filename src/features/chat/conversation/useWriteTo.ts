import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { at, postOnce } from '@/core/api/client'
import type { ChatMessage, ChatMessages, SentMessage } from '@/core/api/records/chat'
import { readAgain } from '@/core/cache/readAgain'
import { useAuth } from '@/core/session/AuthProvider'
import { useSending, type Sent } from '@/entities/chat/useSending'

import { addMessage, conversationPath, conversationQuery } from '../queries'

/** A message, and the id of the one that it answers. */
type Written = { text: string; answers?: string }
export type SentHere = Sent<Written>

type Writing = {
  sent?: SentHere
  onSend: (sent: SentHere | undefined) => void
  onArrived: (written: Written) => void
}

/** Sends messages to a conversation. */
export function useWriteTo({ thread, messages }: ChatMessages, writing: Writing) {
  const { me } = useAuth()
  const client = useQueryClient()
  const { run, busy, failure, clearError } = useAction()
  const [isWarned, setWarned] = useState(false)
  const query = conversationQuery(thread.id)

  const post = useSending<ChatMessage, Written>({
    ...writing,
    form: `message ${thread.id}`,
    messages,
    writtenAt: ({ createdAt }) => createdAt,
    says: ({ senderId, content }, { text }) => senderId === me?.id && content === text.trim(),
    readAgain: async () => (await readAgain(client, query)).messages,
    clearError,
  })

  const send = (text: string, answered?: ChatMessage) =>
    run(async () => {
      setWarned(false)
      const body = { content: text.trim(), reply_to_id: answered?.id }
      const reply = await post({ text, answers: answered?.id }, (wish) =>
        postOnce<SentMessage>(at`${conversationPath(thread.id)}/messages`, body, wish),
      )
      if (reply) addMessage(client, reply.message)
      else void client.invalidateQueries({ queryKey: query.queryKey })
      setWarned(Boolean(reply?.warning))
    })
  return { send, busy, failure, isWarned }
}
