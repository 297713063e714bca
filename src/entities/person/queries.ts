import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Connections, ProfileViews, PublicProfile } from '@/core/api/records/people'

export const connectionsQuery = queryOptions({
  queryKey: ['people-connections'],
  queryFn: () => api<Connections>('GET', '/people/connections'),
})

export const profileViewsQuery = queryOptions({
  queryKey: ['profile-views'],
  queryFn: () => api<ProfileViews>('GET', '/wall/profile-views'),
})

/** Somebody as others see them. */
export const profileQuery = (handle: string) =>
  queryOptions({
    queryKey: ['wall', 'user', handle],
    queryFn: () => needReply(api<PublicProfile>('GET', at`/wall/users/${handle}`)),
  })
