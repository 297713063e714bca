import { useEffect, useRef } from 'react'

import type { ChatMessage } from '@/core/api/records/chat'
import { countOf } from '@/core/format/figures'
import { useSay } from '@/core/ui/useSay'

import { saidBy } from '../bubbles/saidBy'

const inWords = (m: ChatMessage) => (m.type === 'system' ? m.content : saidBy(m))

/**
 * Has a screen reader say what others write while people are in the conversation. `messages` is left
 * out until they are all there: what came before is for people to read.
 */
export function useSayNew(messages: readonly ChatMessage[] | undefined, myId?: string) {
  const say = useSay()
  const known = useRef<ReadonlySet<string>>(undefined)
  useEffect(() => {
    if (!messages) return
    const before = known.current
    known.current = new Set(messages.map(({ id }) => id))
    if (!before) return
    const news = messages.filter(({ id, senderId }) => !before.has(id) && senderId !== myId)
    if (news[0]) say(news.length > 1 ? countOf(news.length, 'new message') : inWords(news[0]))
  }, [messages, myId, say])
}
