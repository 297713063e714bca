import type { QueryClient } from '@tanstack/react-query'

import type { ListingSummary } from '@/core/api/records/listing'
import { distanceMetres } from '@/rules'

import type { PlaceSearch } from './queries'

/** From one side of a town's centre to the other. */
const CLOSE_BY_M = 5000

/** The searches whose answers the phone still has, newest first. */
const answered = (client: QueryClient, ...like: unknown[]) =>
  client
    .getQueryCache()
    .findAll({ queryKey: ['nearby', ...like] })
    .filter(({ state }) => state.data !== undefined)
    .sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt)
    .map(({ queryKey: [, , , lat, lng, radiusKm], state }) => ({
      area: { lat: Number(lat), lng: Number(lng), radiusKm: Number(radiusKm) },
      places: state.data as ListingSummary[],
    }))

/** Where somebody last looked for places. */
export const lastArea = (client: QueryClient) => answered(client)[0]?.area

/** What was found close by: better than nothing until the server answers, or without a connection. */
export const foundCloseBy = (client: QueryClient, { group, sub, ...here }: PlaceSearch) =>
  answered(client, group, sub)
    .map(({ area, places }) => ({ places, metres: distanceMetres(area, here) }))
    .filter(({ metres }) => metres < CLOSE_BY_M)
    .sort((a, b) => a.metres - b.metres)[0]?.places
