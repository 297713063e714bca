import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'

/** Makes the team's codes, also when the line drops. Kept in memory alone, and fetched once. */
export const qrSecretQuery = (matchId: string) =>
  queryOptions({
    queryKey: ['match', matchId, 'qr-secret'],
    queryFn: () => needReply(api<{ secret: string }>('GET', at`/matches/${matchId}/qr-secret`)),
    staleTime: 'static',
  })

/** What the home team has to show against the other. */
export const headToHeadQuery = (homeId: string, awayId: string) =>
  queryOptions({
    queryKey: ['h2h', homeId, awayId],
    queryFn: () => needReply(api<HeadToHead>('GET', at`/teams/${homeId}/h2h/${awayId}`)),
  })

type HeadToHead = { record: { played: number; won: number; drawn: number; lost: number } }
