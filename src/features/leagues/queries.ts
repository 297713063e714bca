import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { League, LeagueSummary } from '@/core/api/records/league'

/** Those to discover, or those that somebody runs or plays in. */
export const leaguesQuery = (mine: boolean) =>
  queryOptions({
    queryKey: ['leagues', mine],
    queryFn: () =>
      needReply(api<LeagueSummary[]>('GET', at`/leagues${{ mine: mine ? 'true' : undefined }}`)),
  })

export const leagueQuery = (id: string) =>
  queryOptions({
    queryKey: ['league', id],
    queryFn: () => needReply(api<League>('GET', at`/leagues/${id}`)),
  })
