import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { ReferralSummary } from '@/core/api/records/referral'

export const referralsQuery = queryOptions({
  queryKey: ['referrals'],
  queryFn: () => api<ReferralSummary>('GET', '/referrals/me'),
})
