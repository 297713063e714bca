import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'

const MINUTE_MS = 60_000

export type SavedIds = { listings: string[]; adventures: string[] }

/** What the signed-in person keeps in any of their lists. */
export const savedIdsQuery = queryOptions({
  queryKey: ['wishlists', 'saved-ids'],
  queryFn: () => api<SavedIds>('GET', '/wishlists/saved-ids'),
  staleTime: MINUTE_MS,
})
