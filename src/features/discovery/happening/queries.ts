import { keepPreviousData, queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { HappeningFeed } from '@/core/api/records/happening'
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
      const place = here
        ? `&lat=${here.lat}&lng=${here.lng}&radius_km=${radius || ANYWHERE_KM}`
        : ''
      return api<HappeningFeed>('GET', `/happening?kind=${kind}&days=${days}${place}`)
    },
    placeholderData: keepPreviousData,
  })
