import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Match } from '@/core/api/records/match'

/** As it is at this moment, whatever is known of it. */
export const readMatch = (id: string) => needReply(api<Match>('GET', at`/matches/${id}`))

export const matchQuery = (id: string) =>
  queryOptions({ queryKey: ['match', id], queryFn: () => readMatch(id) })
