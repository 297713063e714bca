import { queryOptions, type QueryClient } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { AdventureSummary } from '@/core/api/records/activity'
import { foundCloseBy } from '@/core/cache/foundCloseBy'
import type { ActivitySearch } from '@/entities/activity/queries'

export type Sort = 'soon' | 'near'

/** Activities of a kind, or of one type of it, that are still to come. */
export const adventuresQuery = ({ kind, type: one, here, sort }: ActivitySearch & { sort: Sort }) =>
  queryOptions({
    queryKey: [
      'adventures',
      kind,
      one ?? '',
      sort,
      here?.lat.toFixed(2) ?? '',
      here?.lng.toFixed(2) ?? '',
    ],
    queryFn: () => {
      const asked = { kind, sort, type: one, lat: here?.lat, lng: here?.lng }
      return api<AdventureSummary[]>('GET', at`/adventures${asked}`)
    },
  })

/** What the phone knows until the server answers, or without a connection. No climbing under "Hike". */
export function knownActivities(client: QueryClient, { kind, type: one, here }: ActivitySearch) {
  const answerTo = (type: string) =>
    foundCloseBy<AdventureSummary[]>(client, { like: ['adventures', kind, type], placeAt: 4, here })
  const known = answerTo(one ?? '') ?? answerTo('')?.filter(({ type }) => type === one)
  return known?.length ? known : undefined
}
