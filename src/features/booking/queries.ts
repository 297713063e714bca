import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { Booking, BookingQuote } from '@/core/api/records/booking'
import type { MyCompany } from '@/core/api/records/company'
import type { MyFamily } from '@/core/api/records/family'
import type { Listing } from '@/core/api/records/listing'
import type { TeamRole } from '@/rules'

const MINUTE_MS = 60_000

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
    queryFn: () => api<BookingQuote>('POST', '/bookings/quote', timeBody(time)),
  })

/** One booking, whole. */
export const bookingQuery = (id: string) =>
  queryOptions({
    queryKey: ['booking', id],
    queryFn: () => api<Booking>('GET', `/bookings/${encodeURIComponent(id)}`),
  })

/** The companies that the person belongs to. */
export const myCompaniesQuery = queryOptions({
  queryKey: ['companies-mine'],
  queryFn: () => api<MyCompany[]>('GET', '/companies/mine'),
})

/** What the owner of a place takes off for a company's people. */
export const companyRateQuery = (companyId: string, listingId: string) =>
  queryOptions({
    queryKey: ['company-rate', companyId, listingId],
    queryFn: () =>
      api<{ discountBps?: number }>(
        'GET',
        `/companies/${encodeURIComponent(companyId)}/rates/${encodeURIComponent(listingId)}`,
      ),
  })

export const myFamilyQuery = queryOptions({
  queryKey: ['family-me'],
  queryFn: () => api<MyFamily>('GET', '/family/me'),
})

/** Whether a family's money may go to a place: asked anew each minute, unlike the rest of it. */
export const verifiedBusinessQuery = (listingId: string) =>
  queryOptions({
    queryKey: ['listing-verified', listingId],
    queryFn: () => api<Listing>('GET', `/listings/${encodeURIComponent(listingId)}`),
    select: ({ verifiedBusiness }) => verifiedBusiness,
    staleTime: MINUTE_MS,
  })

export type MyTeam = { id: string; name: string; myRole: TeamRole }

export const myTeamsQuery = queryOptions({
  queryKey: ['teams'],
  queryFn: () => api<{ teams: MyTeam[] }>('GET', '/teams'),
})
