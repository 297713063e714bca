import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { FamilyAccount, FamilyActivityItem, FamilyStatement } from '@/core/api/records/family'
import type { MonthKey } from '@/core/months'

/** Those whom the person pays for. Their own place in a family is `myFamilyQuery`. */
export const familyQuery = queryOptions({
  queryKey: ['family'],
  queryFn: () => api<FamilyAccount>('GET', '/family'),
})

/** What somebody has booked on the person. */
export const activityQuery = (id: string) =>
  queryOptions({
    queryKey: ['family-activity', id],
    queryFn: () => api<{ items: FamilyActivityItem[] }>('GET', at`/family/members/${id}/activity`),
  })

export const statementQuery = (month: MonthKey) =>
  queryOptions({
    queryKey: ['family-statement', month],
    queryFn: () => api<FamilyStatement>('GET', at`/family/statement?month=${month}`),
  })
