import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { ManagedListing } from '@/core/api/records/listing'

/** A place with all that its owner and managers may see and change. */
export const manageQuery = (id: string) =>
  queryOptions({
    queryKey: ['listing', id, 'manage'],
    queryFn: () => api<ManagedListing>('GET', `/listings/${encodeURIComponent(id)}/manage`),
  })
