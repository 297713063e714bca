import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { Connections } from '@/core/api/records/people'

export const notificationsQuery = queryOptions({
  queryKey: ['notifications'],
  queryFn: () => api<{ unread?: number }>('GET', '/notifications'),
})

export const connectionsQuery = queryOptions({
  queryKey: ['people-connections'],
  queryFn: () => api<Connections>('GET', '/people/connections'),
})

export const profileViewsQuery = queryOptions({
  queryKey: ['profile-views'],
  queryFn: () => api<{ thisWeek: number }>('GET', '/wall/profile-views'),
})
