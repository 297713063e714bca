import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect } from 'react'

import { api } from '@/core/api/client'

import { chatSocket } from './sockets'

/** The number of conversations with something unread; 0 while off. */
export function useChatUnread(enabled: boolean): number {
  const client = useQueryClient()
  const { data } = useQuery({
    queryKey: ['chat', 'unread'],
    queryFn: () => api<{ conversations?: number } | null>('GET', '/chat/unread'),
    enabled,
    refetchInterval: 30_000,
    staleTime: 5000,
  })

  useEffect(() => {
    if (!enabled) return
    const refresh = () => {
      void client.invalidateQueries({ queryKey: ['chat', 'unread'] })
      void client.invalidateQueries({ queryKey: ['chat', 'threads'] })
    }
    const socket = chatSocket()
    socket.on('chat:unread', refresh)
    socket.on('connect', refresh)
    return () => {
      socket.off('chat:unread', refresh)
      socket.off('connect', refresh)
    }
  }, [enabled, client])

  return enabled ? (data?.conversations ?? 0) : 0
}
