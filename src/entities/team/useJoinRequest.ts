import { useQueryClient } from '@tanstack/react-query'

import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, postOnce } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'

import { teamQuery } from './queries'

/** Asks a team for a place, or takes that back, each once. */
export function useJoinRequest() {
  const client = useQueryClient()
  const sendOnce = useSendOnce()

  const send = (method: 'POST' | 'DELETE', teamId: string, body?: { note?: string }) =>
    sendOnce({
      what: { method, teamId, body },
      send: (wish) => {
        const path = at`/teams/${teamId}/join-requests`
        return method === 'POST' ? postOnce(path, body, wish) : api(method, path)
      },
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
