import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { CompanyAccount, MyCompany } from '@/core/api/records/company'

/** The companies that the person belongs to. */
export const myCompaniesQuery = queryOptions({
  queryKey: ['companies-mine'],
  queryFn: () => api<MyCompany[]>('GET', '/companies/mine'),
})

/** What the owner of a place takes off for a company's people. */
export const companyRateQuery = (companyId: string, listingId: string) =>
  queryOptions({
    queryKey: ['company-rate', companyId, listingId],
    queryFn: () =>
      api<{ discountBps?: number }>('GET', at`/companies/${companyId}/rates/${listingId}`),
  })

/** A company as its people see it. */
export const companyQuery = (id: string) =>
  queryOptions({
    queryKey: ['company', id],
    queryFn: () => api<CompanyAccount>('GET', at`/companies/${id}`),
  })
