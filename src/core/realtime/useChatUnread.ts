import { useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query'
import { useEffect } from 'react'

import { api } from '@/core/api/client'

import { chatSocket } from './sockets'

const unread = { queryKey: ['chat', 'unread'] } as const

/** A message that comes into an open conversation is read before anybody could count it. */
const A_MOMENT_MS = 200
let soon: ReturnType<typeof setTimeout> | undefined

/** Asks again what is unread, once for all that happens within a moment. */
export function countUnreadAgain(client: QueryClient) {
  clearTimeout(soon)
  soon = setTimeout(() => {
    void client.invalidateQueries(unread)
    void client.invalidateQueries({ queryKey: ['chat', 'threads'] })
  }, A_MOMENT_MS)
}

/** The number of conversations with something unread; 0 while off. */
export function useChatUnread(enabled: boolean): number {
  const client = useQueryClient()
  const { data } = useQuery({
    ...unread,
    queryFn: () => api<{ conversations?: number } | null>('GET', '/chat/unread'),
    enabled,
    refetchInterval: 30_000,
    staleTime: 5000,
  })

  useEffect(() => {
    if (!enabled) return
    const refresh = () => countUnreadAgain(client)
    const socket = chatSocket()
    let hadLine = socket.isOpen()
    const onLine = () => {
      if (hadLine) refresh()
      // What was asked just before the first line opened is new enough.
      else void client.refetchQueries({ ...unread, stale: true }, { cancelRefetch: false })
      hadLine = true
    }
    return socket.hear({ 'chat:unread': refresh, connect: onLine })
  }, [enabled, client])

  return enabled ? (data?.conversations ?? 0) : 0
}
