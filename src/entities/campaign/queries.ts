import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { Campaign } from '@/core/api/records/campaign'

/** What renters are told of now. */
export const liveCampaignsQuery = queryOptions({
  queryKey: ['campaigns', 'live'],
  queryFn: () => api<Campaign[]>('GET', '/campaigns/live'),
})
