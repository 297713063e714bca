import { useQueryClient } from '@tanstack/react-query'

import type { ListingSummary } from '@/core/api/records/listing'

/** What the lists on this phone know of a place: enough to show before the place itself is loaded. */
export function useListedPlace(id: string): ListingSummary | undefined {
  const client = useQueryClient()
  return (['nearby', 'sponsored'] as const)
    .flatMap((root) => client.getQueriesData<ListingSummary[]>({ queryKey: [root] }))
    .flatMap(([, places]) => places ?? [])
    .find((place) => place.id === id)
}
