import { useEffect, useEffectEvent, useRef } from 'react'

import type { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { isRefusal } from '@/core/api/refusal'
import { endWish, type Wish } from '@/core/api/wishes'
import type { FormName } from '@/core/forms/keptForms'

/** What is on its way, or may have arrived without an answer. */
export type Sent<Text> = Text & {
  /** When the newest message before it was written. */
  after: number
}

type Conversation<Message, Text> = {
  /** Where it is written, and kept until it has arrived: people may leave before that. */
  form: FormName
  /** As the page shows them, the newest last. */
  messages: readonly Message[]
  writtenAt: (message: Message) => string
  /** Whether somebody's own message says this. */
  says: (message: Message, text: Text) => boolean
  readAgain: () => Promise<readonly Message[]>
  sent?: Sent<Text>
  onSend: (sent: Sent<Text> | undefined) => void
  /** Runs as soon as it is certain, by an answer or because the page shows it. */
  onArrived: (text: Text) => void
  clearError: ReturnType<typeof useAction>['clearError']
}

/**
 * Sends what people write to a page that shows all of it, each message once, whatever becomes of the
 * answers. Gives the reply, if there was one.
 */
export function useSending<Message, Text extends object>(page: Conversation<Message, Text>) {
  const { form, messages, writtenAt, says, sent, onSend, onArrived, clearError } = page
  const sendOnce = useSendOnce(form)
  const arrived = useRef<Sent<Text>>(undefined)

  const isIn = (all: readonly Message[], own: Sent<Text>) =>
    all.some((message) => Date.parse(writtenAt(message)) > own.after && says(message, own))
  const finish = (own: Sent<Text>) => {
    if (arrived.current === own) return
    arrived.current = own
    // People see it there, wherever the answer is: the same once more is another message.
    void endWish(form)
    onSend(undefined)
    onArrived(own)
  }

  const lookFor = useEffectEvent(() => {
    if (!sent || !isIn(messages, sent)) return
    finish(sent)
    clearError()
  })
  useEffect(() => lookFor(), [messages, sent])

  return async <Reply>(text: Text, post: (wish: Wish) => Promise<Reply>) => {
    const newest = messages.at(-1)
    const own = { ...text, after: newest ? Date.parse(writtenAt(newest)) : 0 }
    onSend(own)
    try {
      const reply = await sendOnce<Reply | true, true>({
        what: text,
        // An earlier try may have arrived while it was looked for.
        send: async (wish) => (arrived.current === own ? true : post(wish)),
        find: async () => isIn(await page.readAgain(), own),
      })
      finish(own)
      return reply === true ? undefined : reply
    } catch (failure) {
      if (arrived.current === own) return undefined
      if (isRefusal(failure)) onSend(undefined)
      throw failure
    }
  }
}
