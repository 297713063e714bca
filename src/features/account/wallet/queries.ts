import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { Payouts, WalletSummary } from '@/core/api/records/wallet'

export const walletQuery = queryOptions({
  queryKey: ['wallet'],
  queryFn: () => api<WalletSummary>('GET', '/wallet'),
})

export const payoutsQuery = queryOptions({
  queryKey: ['payouts'],
  queryFn: () => api<Payouts>('GET', '/payouts'),
})
