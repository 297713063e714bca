import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { MatchSummary } from '@/core/api/records/match'
import type { Feed } from '@/entities/post/queries'

const MATCHES_MS = 60_000
const NEWS_MS = 30_000

export const upcomingMatchesQuery = queryOptions({
  queryKey: ['matches', 'upcoming'],
  queryFn: () => api<MatchSummary[]>('GET', '/matches/upcoming'),
  refetchInterval: MATCHES_MS,
})

/** How many posts are newer than the first one that is shown. */
export const newPostsQuery = (tab: Feed, since: string | undefined) =>
  queryOptions({
    queryKey: ['wall', 'new', tab, since ?? ''],
    queryFn: () => api<{ count: number }>('GET', at`/wall/feed/new${{ tab, since }}`),
    refetchInterval: NEWS_MS,
    staleTime: 0,
    retry: false,
  })
