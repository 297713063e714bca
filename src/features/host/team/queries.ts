import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { OwnListing } from '@/core/api/records/listing'
import type { ListingManager } from '@/core/api/records/staff'

/** Those who run places for the signed-in host, and who are invited to. */
export const managersQuery = queryOptions({
  queryKey: ['owner-team'],
  queryFn: () => api<ListingManager[]>('GET', '/owner/team'),
})

/** There is nothing to run at a place that ZUVO has sent back. */
export const canBeRun = ({ status }: OwnListing) => status !== 'rejected'
