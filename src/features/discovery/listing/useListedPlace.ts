import { useQueryClient } from '@tanstack/react-query'

import type { ListingSummary } from '@/core/api/records/listing'

/** What stands on tiles: places near somebody, sponsored ones, those of a campaign. */
const LISTS = ['nearby', 'sponsored', 'campaign'] as const

type Listed = ListingSummary[] | { listings: ListingSummary[] }

/** What the lists on this phone know of a place: enough to show before the place itself is loaded. */
export function useListedPlace(id: string): ListingSummary | undefined {
  const client = useQueryClient()
  return LISTS.flatMap((root) => client.getQueriesData<Listed>({ queryKey: [root] }))
    .flatMap(([, data = []]) => ('listings' in data ? data.listings : data))
    .find((place) => place.id === id)
}
