import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type {
  BookedWindow,
  Listing,
  ListingSummary,
  SponsoredListing,
} from '@/core/api/records/listing'
import { serverNow } from '@/core/api/serverClock'
import { eatSlot } from '@/core/format/dates'
import type { CategoryKey } from '@/core/ui/theme'
import { MINUTE_MS, type DateText, type ListingCategory } from '@/rules'

export type SavedIds = { listings: string[]; adventures: string[] }

/** What the signed-in person keeps in any of their lists. */
export const savedIdsQuery = queryOptions({
  queryKey: ['wishlists', 'saved-ids'],
  queryFn: () => api<SavedIds>('GET', '/wishlists/saved-ids'),
  staleTime: MINUTE_MS,
})

/** One place, whole. Fresh for five minutes, like all that begins with "listing". */
export const listingQuery = (id: string) =>
  queryOptions({
    queryKey: ['listing', id],
    queryFn: () => api<Listing>('GET', at`/listings/${id}`),
  })

/** The longest booking, of a car, may begin in a week and last two. */
const BOOKED_DAYS = 22

const bookedBetween = (id: string, from: Date, to: Date) => {
  const times = { from: from.toISOString(), to: to.toISOString() }
  return api<BookedWindow[]>('GET', at`/listings/${id}/booked${times}`)
}

/** When a place is taken, from today on. */
export const bookedQuery = (id: string) =>
  queryOptions({
    queryKey: ['booked', id],
    queryFn: () => bookedBetween(id, eatSlot(0, 0), eatSlot(BOOKED_DAYS, 0)),
  })

/** When a home is taken, until a day that is months away. */
export const bookedNightsQuery = (id: string, today: DateText, until: Date) =>
  queryOptions({
    queryKey: ['booked', id, today],
    queryFn: () => bookedBetween(id, new Date(serverNow()), until),
  })

/** When a service on a provider's menu can begin on a day. */
export const serviceStartsQuery = (id: string, itemId: string, date: DateText) =>
  queryOptions({
    queryKey: ['service-slots', id, itemId, date],
    queryFn: () =>
      api<string[]>('GET', at`/listings/${id}/service-slots${{ item_id: itemId, date }}`),
  })

/** Whether a family's money may go to a place: asked anew each minute, unlike the rest of it. */
export const verifiedBusinessQuery = (listingId: string) =>
  queryOptions({
    queryKey: ['listing-verified', listingId],
    queryFn: () => api<Listing>('GET', at`/listings/${listingId}`),
    select: ({ verifiedBusiness }) => verifiedBusiness,
  })

/** Where to look, and for what. */
export type PlaceSearch = {
  group: CategoryKey
  /** One category of the group; null for all. */
  sub: ListingCategory | null
  lat: number
  lng: number
  radiusKm: number
}

/** Three decimals are about 100 m: who moves less finds the same answer. */
const searchKey = ({ group, sub, lat, lng, radiusKm }: PlaceSearch) =>
  [group, sub, lat.toFixed(3), lng.toFixed(3), radiusKm] as const

const whereAndWhat = ({ sub, lat, lng, radiusKm }: PlaceSearch) => ({
  lat,
  lng,
  radius_km: radiusKm,
  type: sub,
})

/** Places that can be booked, nearest first. */
export const nearbyQuery = (search: PlaceSearch) =>
  queryOptions({
    queryKey: ['nearby', ...searchKey(search)],
    queryFn: () =>
      api<ListingSummary[]>(
        'GET',
        at`/listings/nearby${{ category: search.group, ...whereAndWhat(search) }}`,
      ),
    // The last answer stays while the next one loads, as far as it fits: no pitches under "Cars",
    // and at once only pitches under "Pitch".
    placeholderData: (last, lastQuery) => {
      if (lastQuery?.queryKey[1] !== search.group) return undefined
      const fitting = last?.filter(({ category }) => !search.sub || category === search.sub)
      return fitting?.length ? fitting : undefined
    },
  })

/** Places whose owners pay to be seen here. Results do without them when this fails. */
export const sponsoredQuery = (search: PlaceSearch) =>
  queryOptions({
    queryKey: ['sponsored', ...searchKey(search)],
    queryFn: async () => {
      const slots = await api<SponsoredListing[]>(
        'GET',
        at`/promotions/slots${{ group: search.group, ...whereAndWhat(search) }}`,
      )
      return slots.filter((slot) => slot.promotion_id)
    },
    retry: false,
  })
