import { queryOptions } from '@tanstack/react-query'

import { api, needReply } from '@/core/api/client'
import type { Challenge, MyTeam, Team } from '@/core/api/records/team'

export const myTeamsQuery = queryOptions({
  queryKey: ['teams'],
  queryFn: () => api<{ teams: MyTeam[] }>('GET', '/teams'),
})

export const teamQuery = (id: string) =>
  queryOptions({
    queryKey: ['team', id],
    queryFn: () => needReply(api<Team>('GET', `/teams/${encodeURIComponent(id)}`)),
  })

export const challengeQuery = (id: string) =>
  queryOptions({
    queryKey: ['challenge', id],
    queryFn: () => needReply(api<Challenge>('GET', `/challenges/${encodeURIComponent(id)}`)),
  })
