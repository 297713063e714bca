import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { MyFamily } from '@/core/api/records/family'

export const myFamilyQuery = queryOptions({
  queryKey: ['family-me'],
  queryFn: () => api<MyFamily>('GET', '/family/me'),
})
