import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { CompanyAccount } from '@/core/api/records/company'

/** A company as its people see it. */
export const companyQuery = (id: string) =>
  queryOptions({
    queryKey: ['company', id],
    queryFn: () => api<CompanyAccount>('GET', `/companies/${encodeURIComponent(id)}`),
  })
