import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { BookedWindow, BookingReview, Listing, ReviewPage } from '@/core/api/records/listing'
import { eatSlot } from '@/core/format'

const MINUTE_MS = 60_000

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
    queryFn: () => api<Listing>('GET', `/listings/${encodeURIComponent(id)}`),
  })

/** The longest booking, of a car, may begin in a week and last two. */
const BOOKED_DAYS = 22

/** When a place is taken, from today on. */
export const bookedQuery = (id: string) =>
  queryOptions({
    queryKey: ['booked', id],
    queryFn: () => {
      const from = eatSlot(0, 0).toISOString()
      const to = eatSlot(BOOKED_DAYS, 0).toISOString()
      return api<BookedWindow[]>(
        'GET',
        `/listings/${encodeURIComponent(id)}/booked?from=${from}&to=${to}`,
      )
    },
  })

const reviewsOf = (listingId: string, cursor?: string | null) => {
  const page = cursor ? `?cursor=${encodeURIComponent(cursor)}` : ''
  return api<ReviewPage>('GET', `/listings/${encodeURIComponent(listingId)}/reviews${page}`)
}

/** What renters say of a place in short: the first page of it. */
export const reviewSummaryQuery = (listingId: string) =>
  queryOptions({
    queryKey: ['listing-reviews', listingId],
    queryFn: () => reviewsOf(listingId),
  })

export const allReviewsQuery = (listingId: string) =>
  infiniteQueryOptions({
    queryKey: ['listing-reviews-all', listingId],
    queryFn: ({ pageParam }) => reviewsOf(listingId, pageParam),
    initialPageParam: null as string | null,
    getNextPageParam: ({ nextCursor }) => nextCursor ?? null,
  })

/** What the two sides of a booking say of each other. */
export const bookingReviewQuery = (bookingId: string) =>
  queryOptions({
    queryKey: ['booking-review', bookingId],
    queryFn: () => api<BookingReview>('GET', `/bookings/${encodeURIComponent(bookingId)}/review`),
  })
