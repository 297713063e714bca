import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { Payouts, WalletSummary } from '@/core/api/records/wallet'

const MINUTE_MS = 60_000

export const connectionsQuery = queryOptions({
  queryKey: ['people-connections'],
  queryFn: () => api<{ people: { id: string }[] }>('GET', '/people/connections'),
  staleTime: MINUTE_MS,
})

export const profileViewsQuery = queryOptions({
  queryKey: ['profile-views'],
  queryFn: () => api<{ thisWeek: number }>('GET', '/wall/profile-views'),
  staleTime: MINUTE_MS,
})

export const walletQuery = queryOptions({
  queryKey: ['wallet'],
  queryFn: () => api<WalletSummary>('GET', '/wallet'),
})

export const payoutsQuery = queryOptions({
  queryKey: ['payouts'],
  queryFn: () => api<Payouts>('GET', '/payouts'),
})
