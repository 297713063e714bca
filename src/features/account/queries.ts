import { queryOptions } from '@tanstack/react-query'

import { api, needReply } from '@/core/api/client'
import type { KycStatus } from '@/core/api/records/identity'
import type { Payouts, WalletSummary } from '@/core/api/records/wallet'

export const walletQuery = queryOptions({
  queryKey: ['wallet'],
  queryFn: () => api<WalletSummary>('GET', '/wallet'),
})

export const payoutsQuery = queryOptions({
  queryKey: ['payouts'],
  queryFn: () => api<Payouts>('GET', '/payouts'),
})

/** Whether ZUVO knows who somebody is, and that they may drive. */
export const kycStatusQuery = queryOptions({
  queryKey: ['kyc-status'],
  queryFn: () => needReply(api<KycStatus>('GET', '/kyc/status')),
})
