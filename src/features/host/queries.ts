import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { OwnerCampaign } from '@/core/api/records/campaign'
import type { HostStats, ListingAnalytics, LiveOccupancy } from '@/core/api/records/figures'
import type {
  ListingSchedule,
  ManagedListing,
  OwnListing,
  ReviewChecks,
  ServiceMenu,
} from '@/core/api/records/listing'
import type { ListingOffers } from '@/core/api/records/offer'
import type { Promotion, PromotionOptions } from '@/core/api/records/promotion'
import type { Interval } from '@/rules'

/** A place with all that its owner and managers may see and change. */
export const manageQuery = (id: string) =>
  queryOptions({
    queryKey: ['listing', id, 'manage'],
    queryFn: () => api<ManagedListing>('GET', at`/listings/${id}/manage`),
  })

/** What is booked and blocked at a place between two moments. */
export const scheduleQuery = (id: string, { start, end }: Interval) => {
  const from = new Date(start).toISOString()
  const to = new Date(end).toISOString()
  return queryOptions({
    queryKey: ['schedule', id, from],
    queryFn: () => api<ListingSchedule>('GET', at`/listings/${id}/schedule?from=${from}&to=${to}`),
  })
}

/** All places of the signed-in person, in whatever state. */
export const myListingsQuery = queryOptions({
  queryKey: ['my-listings'],
  queryFn: () => api<OwnListing[]>('GET', '/listings/mine'),
})

/** What a place still needs before ZUVO lets it go live, and why it was sent back. */
export const reviewChecksQuery = (id: string) =>
  queryOptions({
    queryKey: ['review-checks', id],
    queryFn: () => api<ReviewChecks>('GET', at`/listings/${id}/review-checks`),
  })

/** What they have earned this month with all that they host. */
export const hostStatsQuery = queryOptions({
  queryKey: ['bookings', 'stats'],
  queryFn: () => api<HostStats>('GET', '/bookings/stats'),
})

/** Who is at their places now. */
export const liveQuery = queryOptions({
  queryKey: ['owner-live'],
  queryFn: () => api<LiveOccupancy>('GET', '/owner/occupancy/live'),
})

/** How a place has done over so many weeks. */
export const insightsQuery = (id: string, weeks: number) =>
  queryOptions({
    queryKey: ['insights', id, weeks],
    queryFn: () => api<ListingAnalytics>('GET', at`/listings/${id}/analytics?weeks=${weeks}`),
  })

/** What a provider offers, and where. */
export const menuQuery = (id: string) =>
  queryOptions({
    queryKey: ['services-owner', id],
    queryFn: () => api<ServiceMenu>('GET', at`/listings/${id}/services`),
  })

/** What the owner takes off at a place, and what that brought. */
export const offersQuery = (id: string) =>
  queryOptions({
    queryKey: ['owner-offers', id],
    queryFn: () => api<ListingOffers>('GET', at`/listings/${id}/offers`),
  })

/** A place, or an activity with `activity` "1", as the address of its promotions names it. */
export type Promoted = { id: string; activity?: string }

/** What can be promoted, and what runs. */
export const promoteQuery = ({ id, activity }: Promoted) =>
  queryOptions({
    queryKey: ['promote', id, activity === '1'],
    queryFn: () => {
      const target = activity === '1' ? 'activity' : 'listing'
      return api<PromotionOptions>('GET', at`/promotions/${target}/${id}`)
    },
    // Paid from a prompt of an earlier visit, it begins to run here too.
    refetchInterval: ({ state }) =>
      state.data?.running.some(({ status }) => status === 'pending_payment') ? 5000 : false,
  })

/** All that the owner has bought or started. */
export const promotionsQuery = queryOptions({
  queryKey: ['promotions-mine'],
  queryFn: () => api<Promotion[]>('GET', '/promotions/mine'),
})

/** The campaigns that are open, with the owner's places. */
export const ownerCampaignsQuery = queryOptions({
  queryKey: ['owner-campaigns'],
  queryFn: () => api<OwnerCampaign[]>('GET', '/campaigns/mine'),
})
