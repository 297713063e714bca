import type { QueryClient } from '@tanstack/react-query'

import type { ListingSummary } from '@/core/api/records/listing'
import { foundCloseBy } from '@/core/cache/foundCloseBy'
import type { PlaceSearch } from '@/entities/listing/queries'

/** Where somebody last looked for places, as far as the phone still has the answer. */
export function lastArea(client: QueryClient) {
  const last = client
    .getQueryCache()
    .findAll({ queryKey: ['nearby'], predicate: ({ state }) => state.data !== undefined })
    .sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt)[0]
  if (!last) return undefined
  const [, , , lat, lng, radiusKm] = last.queryKey
  return { lat: Number(lat), lng: Number(lng), radiusKm: Number(radiusKm) }
}

/** Places of the same kind that were found from close by. */
export const placesCloseBy = (client: QueryClient, { group, sub, ...here }: PlaceSearch) =>
  foundCloseBy<ListingSummary[]>(client, { like: ['nearby', group, sub], placeAt: 3, here })
