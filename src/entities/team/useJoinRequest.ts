import { useQueryClient } from '@tanstack/react-query'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'

import { teamQuery } from './queries'

/** Asks a team for a place, or takes that back, each once. */
export function useJoinRequest() {
  const client = useQueryClient()
  const sendOnce = useSendOnce()

  const send = (method: 'POST' | 'DELETE', teamId: string, body?: { note?: string }) =>
    sendOnce({
      what: { method, teamId, body },
      send: () => api(method, at`/teams/${teamId}/join-requests`, body),
      find: async () => {
        const { myRequest } = await readAgain(client, teamQuery(teamId))
        return (myRequest?.status === 'requested') === (method === 'POST')
      },
    })
  return {
    ask: (teamId: string, note = '') => send('POST', teamId, { note: note.trim() || undefined }),
    withdraw: (teamId: string) => send('DELETE', teamId),
  }
}
