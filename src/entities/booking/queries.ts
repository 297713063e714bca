import { queryOptions } from '@tanstack/react-query'

import { api, ApiError, at, needReply } from '@/core/api/client'
import type {
  Booking,
  BookingListItem,
  BookingSession,
  BookingStatus,
  CancellationPreview,
  ServiceVisit,
  StayAccess,
  TeamBooking,
} from '@/core/api/records/booking'
import type { BookingCondition } from '@/core/api/records/condition'
import type { Dispute, EvidencePhoto } from '@/core/api/records/dispute'
import type { BookingQuote, ServiceQuote, StayQuote } from '@/core/api/records/quote'
import { isRefusal } from '@/core/api/refusal'
import type { DateText } from '@/rules'

import { loadQrSecret } from './qrSecret'

/** Some time at a place that is booked by the hour or by the day. */
export type WantedTime = { listingId: string; start: string; end: string; spots: number }

export const timeBody = ({ listingId, start, end, spots }: WantedTime) => ({
  listing_id: listingId,
  start,
  end,
  ...(spots > 1 && { spots }),
})

export const quoteQuery = (time: WantedTime) =>
  queryOptions({
    queryKey: ['quote', time.listingId, time.start, time.end, time.spots],
    queryFn: () => needReply(api<BookingQuote>('POST', '/bookings/quote', timeBody(time))),
  })

/**
 * The price of a time for some weeks in a row, which isn't always that of the first one as many
 * times: an offer for a first visit is gone by the second. Null where the server doesn't say.
 */
export const seriesQuoteQuery = (time: WantedTime, weeks: number) =>
  queryOptions({
    queryKey: ['quote', time.listingId, time.start, time.end, time.spots, weeks],
    queryFn: async () => {
      try {
        const body = { ...timeBody(time), weeks }
        const quote = api<{ totalChargedCents: number }>('POST', '/bookings/series/quote', body)
        return (await needReply(quote)).totalChargedCents
      } catch (failure) {
        // The order itself says why it can't be had.
        if (isRefusal(failure)) return null
        throw failure
      }
    },
  })

/** Some nights at a home. */
export type WantedNights = {
  listingId: string
  checkIn: DateText
  checkOut: DateText
  guests: number
}

export const nightsBody = ({ listingId, checkIn, checkOut, guests }: WantedNights) => ({
  listing_id: listingId,
  check_in: checkIn,
  check_out: checkOut,
  guests,
})

export const stayQuoteQuery = (stay: WantedNights) =>
  queryOptions({
    queryKey: ['stay-quote', stay.listingId, stay.checkIn, stay.checkOut, stay.guests],
    queryFn: () => needReply(api<StayQuote>('POST', '/bookings/stays/quote', nightsBody(stay))),
    retry: false,
  })

/** An appointment with a provider of services, who comes to the `door` when there is one. */
export type WantedService = {
  listingId: string
  itemId: string
  start: string
  door: { address: string; lat: number; lng: number } | null
}

export const serviceBody = ({ listingId, itemId, start, door }: WantedService) => ({
  listing_id: listingId,
  item_id: itemId,
  start,
  at_home: door !== null,
  ...door,
})

export const serviceQuoteQuery = (wanted: WantedService) => {
  const { listingId, itemId, start, door } = wanted
  return queryOptions({
    queryKey: ['service-quote', listingId, itemId, start, door],
    queryFn: () =>
      needReply(api<ServiceQuote>('POST', '/bookings/services/quote', serviceBody(wanted))),
    retry: false,
  })
}

/** One booking, whole. */
export const bookingQuery = (id: string) =>
  queryOptions({
    queryKey: ['booking', id],
    queryFn: () => api<Booking>('GET', at`/bookings/${id}`),
  })

/** What the person rents, and what is booked of theirs. Kept on the phone between two starts. */
export const bookingsQuery = queryOptions({
  queryKey: ['bookings'],
  queryFn: () => api<BookingListItem[]>('GET', '/bookings'),
})

export const bookingsOfMyTeamsQuery = queryOptions({
  queryKey: ['bookings', 'team'],
  queryFn: () => api<TeamBooking[]>('GET', '/bookings/team'),
})

/** The dispute about a booking; null when there is none. */
export const bookingDisputeQuery = (id: string) =>
  queryOptions({
    queryKey: ['booking-dispute', id],
    queryFn: async () => {
      try {
        const path = at`/bookings/${id}/dispute`
        return await api<Pick<Dispute, 'id' | 'disputeRef' | 'renterRefund'>>('GET', path)
      } catch (error) {
        if (error instanceof ApiError && error.status === 404) return null
        throw error
      }
    },
  })

/** The photos that its two sides have added to a booking. */
export const evidenceQuery = (id: string) =>
  queryOptions({
    queryKey: ['evidence', id],
    queryFn: () => api<EvidencePhoto[]>('GET', at`/bookings/${id}/photos`),
  })

/** How a car or venue was handed over, and how it came back. */
export const conditionQuery = (id: string) =>
  queryOptions({
    queryKey: ['condition', id],
    queryFn: () => needReply(api<BookingCondition>('GET', at`/bookings/${id}/condition`)),
  })

/** What cancelling now would give back, and to whom. */
export const cancellationQuery = (id: string) =>
  queryOptions({
    queryKey: ['cancellation', id],
    queryFn: () => api<CancellationPreview>('GET', at`/bookings/${id}/cancellation`),
  })

/** A session that runs: its end, what more time costs, and what being late does. */
export const sessionQuery = (id: string) =>
  queryOptions({
    queryKey: ['session', id],
    queryFn: () => api<BookingSession>('GET', at`/bookings/${id}/session`),
  })

/** How to arrive at a stay. */
export const stayAccessQuery = (id: string) =>
  queryOptions({
    queryKey: ['stay-access', id],
    queryFn: () => needReply(api<StayAccess>('GET', at`/bookings/${id}/stay-access`)),
  })

/** An appointment, as both of its sides see it. Each change of the booking's status tells more. */
export const serviceVisitQuery = (id: string, status: BookingStatus) =>
  queryOptions({
    queryKey: ['service-visit', id, status],
    queryFn: () => needReply(api<ServiceVisit>('GET', at`/bookings/${id}/service`)),
  })

/**
 * What the renter's rotating code is made from. It stays the same, so once is enough, unless the
 * booking is moved: then people are let in at another time.
 */
export const qrSecretQuery = (id: string, renterId: string, startDatetime?: string) =>
  queryOptions({
    queryKey: ['qr', id, startDatetime],
    queryFn: () => loadQrSecret(id, renterId),
  })
