import type { QueryClient, QueryKey } from '@tanstack/react-query'

import { distanceMetres } from '@/rules'

/** From one side of a town's centre to the other. */
const CLOSE_BY_M = 5000

type Place = { lat: number; lng: number }

type Asked = {
  /** How the keys of fitting answers begin. */
  like: QueryKey
  /** Where in those keys the latitude stands, with the longitude behind it. */
  placeAt: number
  here: Place | null
}

/**
 * What was found from close by: better than nothing until the server answers, or without a
 * connection. An answer that knew of no place tells no distances, so it fits everywhere.
 */
export function foundCloseBy<Data>(client: QueryClient, { like, placeAt, here }: Asked) {
  const metresTo = (key: QueryKey) => {
    const [lat, lng] = key.slice(placeAt)
    if (lat === '') return CLOSE_BY_M
    return here ? distanceMetres({ lat: Number(lat), lng: Number(lng) }, here) : Infinity
  }
  const nearest = client
    .getQueryCache()
    .findAll({ queryKey: like, predicate: ({ state }) => state.data !== undefined })
    .map(({ queryKey, state }) => ({ state, metres: metresTo(queryKey) }))
    .filter(({ metres }) => metres <= CLOSE_BY_M)
    .sort((a, b) => a.metres - b.metres || b.state.dataUpdatedAt - a.state.dataUpdatedAt)[0]
  return nearest?.state.data as Data | undefined
}
