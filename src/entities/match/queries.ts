import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Match } from '@/core/api/records/match'

export const matchQuery = (id: string) =>
  queryOptions({
    queryKey: ['match', id],
    queryFn: () => needReply(api<Match>('GET', at`/matches/${id}`)),
  })
