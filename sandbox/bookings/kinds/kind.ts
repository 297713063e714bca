import type { Booking } from '@/core/api/records/booking'
import type { Quote } from '@/core/api/records/quote'
import { MINUTE_MS } from '@/rules'

import type { Body } from '../../http'
import type { StoredListing } from '../../listings/records'
import type { Person, World } from '../../world'
import type { StoredBooking } from '../records'

type Inside = StoredBooking['inside']

/** People may come a little early. */
export const OPENS_BEFORE_START_MS = 30 * MINUTE_MS
/** They take their time over the price: a start that has just passed can still be booked. */
export const LATE_START_MS = 15 * MINUTE_MS

/** What a renter can have at a place, and what becomes of the booking's record with it. */
export type Deal<Q extends Quote = Quote> = {
  listing: StoredListing
  start: Date
  end: Date
  quote: Q
  record: Partial<Booking> &
    Pick<
      Booking,
      | 'baseAmount'
      | 'platformFee'
      | 'protectionFee'
      | 'depositAmount'
      | 'totalCharged'
      | 'ownerPayout'
    >
  inside: Partial<Inside> & Pick<Inside, 'kind' | 'creditCents' | 'hostFeeBps'>
  /** Only people whose ID is checked may have it, whatever the kind of place. */
  needsId?: boolean
}

/** How bookings of one kind go, whoever has set their price. */
export type Course = {
  /** How long an unpaid one keeps its time. */
  holdMs: number
  /** When people are let in. Whoever hasn't come when it closes doesn't come any more. */
  entry: (booking: Booking) => { opensAt: number; closesAt: number }
  /** Used on many days, each of them a visit, until its time is over. */
  byVisits?: true
  /** So long after its end a running one closes by itself, where nobody can be late. */
  closesAfterMs?: number
  /** What each minute past the end costs. Left out, or null, people can't be late. */
  latePerMinute?: (listing: StoredListing, booking: StoredBooking) => number | null
  /** More time can be bought. */
  moreTime?: {
    pricing: (booking: StoredBooking) => 'hourly' | 'daily'
    /** Before fees. Null when the place is closed then. */
    baseCents: (
      listing: StoredListing,
      booking: StoredBooking,
      time: { start: Date; end: Date },
    ) => number | null
  }
}

/** The same for what people book by themselves, and how it is sold. */
export type Kind = Course & {
  /** Where the app asks for them: its quotes, and the bookings themselves. */
  path: string
  /** What the app asks for, or why it can't be had. */
  deal: (world: World, renter: Person, body: Body) => Deal
}
