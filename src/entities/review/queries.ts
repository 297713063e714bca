import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { BookingReview, ReviewPage } from '@/core/api/records/listing'

const reviewsOf = (listingId: string, cursor?: string | null) =>
  api<ReviewPage>('GET', at`/listings/${listingId}/reviews${{ cursor }}`)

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
    queryFn: () => api<BookingReview>('GET', at`/bookings/${bookingId}/review`),
  })
