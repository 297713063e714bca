import { queryOptions, type QueryClient } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { HappeningFeed } from '@/core/api/records/happening'
import { foundCloseBy } from '@/core/cache/foundCloseBy'
import type { Position } from '@/core/device/location'

import type { HappeningChoice } from './choice'

/** What "Anywhere" means to the server, in kilometres. */
const ANYWHERE_KM = 1000

type Search = Pick<HappeningChoice, 'kind' | 'days' | 'radius'> & { here: Position | null }

export const happeningQuery = ({ kind, days, radius, here }: Search) =>
  queryOptions({
    // Two decimals are about a kilometre: who moves less finds the same answer.
    queryKey: [
      'happening',
      kind,
      days,
      radius,
      here?.lat.toFixed(2) ?? '',
      here?.lng.toFixed(2) ?? '',
    ],
    queryFn: () => {
      const place = here && { lat: here.lat, lng: here.lng, radius_km: radius || ANYWHERE_KM }
      return api<HappeningFeed>('GET', at`/happening${{ kind, days, ...place }}`)
    },
    // The last answer stays while the next one loads, as far as it is of the kind that is wanted.
    placeholderData: (last) => {
      const items = last?.items.filter((item) => kind === 'all' || item.kind === kind)
      return last && items?.length ? { ...last, items } : undefined
    },
  })

/** The same, asked from close by: shown until the server answers, or without a connection. */
export const feedCloseBy = (client: QueryClient, { kind, days, radius, here }: Search) =>
  foundCloseBy<HappeningFeed>(client, {
    like: ['happening', kind, days, radius],
    placeAt: 4,
    here,
  })
