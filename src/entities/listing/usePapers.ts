import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { ListingDocument } from '@/core/api/records/listing'
import { refresh } from '@/core/cache/refresh'
import { uploadListingDocument } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'

/** The papers of a place, the newest of each kind last. */
export const papersQuery = (listingId: string) =>
  queryOptions({
    queryKey: ['listing-docs', listingId],
    queryFn: () => api<ListingDocument[]>('GET', at`/listings/${listingId}/documents`),
  })

/** The papers that ZUVO checks, and the way to send one: a photo of it, by its kind. */
export function usePapers(listingId: string) {
  const client = useQueryClient()
  const { queryKey } = papersQuery(listingId)
  const picker = usePhotoPicker({
    form: `papers:${listingId}`,
    send: async (image, kind = '') => {
      const papers = await uploadListingDocument<ListingDocument[]>(listingId, kind, image)
      if (papers) client.setQueryData(queryKey, papers)
      await refresh(client, 'listing', listingId)
    },
  })
  return { query: useQuery(papersQuery(listingId)), picker }
}
