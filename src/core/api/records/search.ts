import type { TeamSport } from '@/rules'

import type { ListingSummary } from './listing'

/** GET /search */
export type SearchResults = {
  /** Adventures, events and classes. */
  adventures?:
    | {
        id: string
        title: string
        thumb?: string | null
        type: string
        typeLabel: string
        distanceM?: number | null
        meetingPoint: string
        priceCents: number
        nextStartAt?: string | null
        spotsLeft?: number | null
      }[]
    | null
  listings: (Pick<
    ListingSummary,
    'id' | 'title' | 'category' | 'price_per_hour' | 'price_per_day' | 'price_from'
  > & {
    distanceM?: number | null
    area?: string | null
    insuranceTier: ListingSummary['insurance_tier']
  })[]
  teams: {
    id: string
    name: string
    handle: string
    sport: TeamSport
    format: string | null
    homeArea?: string | null
  }[]
}
