import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'

/** For those who introduce companies to ZUVO: GET /partners/mine */
type Partner = { name: string }

export const partnersQuery = queryOptions({
  queryKey: ['partners-mine'],
  queryFn: () => api<Partner[]>('GET', '/partners/mine'),
})
