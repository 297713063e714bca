import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef } from 'react'

import { api, at } from '@/core/api/client'
import type { ChatMessage } from '@/core/api/records/chat'
import { useIsInFront } from '@/core/nav/useIsInFront'
import { hearConversation, useChatLine, type Typist } from '@/core/realtime/conversation'
import { countUnreadAgain } from '@/core/realtime/useChatUnread'
import { useAuth } from '@/core/session/AuthProvider'
import { MINUTE_MS } from '@/rules'

import { addMessage, conversationPath, conversationQuery } from '../queries'
import { useSayNew } from './useSayNew'
import { useTypists } from './useTypists'

/** Each time, all messages are loaded: as seldom as possible while new ones come by themselves. */
const RELOAD_MS = { withLine: 5 * MINUTE_MS, without: MINUTE_MS / 2 }

/** A conversation with those who type. While it is in front it stays new, and counts as read. */
export function useConversation(id: string) {
  const client = useQueryClient()
  const inFront = useIsInFront()
  const hasLine = useChatLine()
  const query = useQuery({
    ...conversationQuery(id),
    refetchInterval: hasLine ? RELOAD_MS.withLine : RELOAD_MS.without,
    // What is below loads it when that is needed: growing old alone is no reason.
    staleTime: Infinity,
    refetchOnMount: 'always',
    subscribed: inFront,
  })
  const { typists, hear, forget } = useTypists()

  const reload = useEffectEvent((cancelRefetch: boolean) => void query.refetch({ cancelRefetch }))
  const onMessage = useEffectEvent((message: ChatMessage) => {
    forget(message.senderId)
    addMessage(client, message)
  })
  const onTyping = useEffectEvent((who: Typist) => hear(who))
  useEffect(() => {
    if (!inFront) return
    const stop = hearConversation(id, {
      // What was asked over the line that was lost may never be answered.
      onLine: () => reload(true),
      onMessage: (message) => onMessage(message),
      onTyping: (who) => onTyping(who),
    })
    // Not before: what is said in between would come neither way.
    reload(false)
    return stop
  }, [inFront, id])

  const { me } = useAuth()
  const shown = inFront && !query.isFetching && !query.isError ? query.data?.messages : undefined
  useReadMark(id, shown, me?.id)
  useSayNew(shown, me?.id)
  return { query, typists }
}

/** Tells the server that the person has these messages before them, once for each that is new. */
function useReadMark(id: string, shown: readonly ChatMessage[] | undefined, myId?: string) {
  const client = useQueryClient()
  const marked = useRef<string>(undefined)
  const newest = shown?.findLast(({ senderId }) => senderId !== myId)?.id

  useEffect(() => {
    if (!newest || marked.current === newest) return
    marked.current = newest
    api('POST', at`${conversationPath(id)}/read`).then(
      () => countUnreadAgain(client),
      () => {
        // The next time that it is loaded will do.
        marked.current = undefined
      },
    )
  }, [client, id, newest])
}
