import type { AdventureKind } from '@/rules'

/** What somebody has behind them at places: GET /bookings/past. */
export type PastBookingsPage = {
  items: PastBooking[]
  /** Asks for the next page, of what was earlier. */
  nextBefore: string | null
  /** On all pages. */
  total: number
  byGroup: { stays: number; places: number }
}

/** A booking that took place, or a match that the person played. */
export type PastBooking = {
  kind: 'booking' | 'match'
  bookingId?: string
  matchId?: string
  listingId: string | null
  group: 'stays' | 'places'
  title: string
  categoryLabel: string
  area: string | null
  cover: string | null
  startAt: string
  endAt: string
  /** Of a stay, as the guests are. */
  nights: number
  guests: number | null
  /** They checked in for their team. */
  withTeam: boolean
  myRating: number | null
  canReview: boolean
  bookAgain: boolean
  /** Of a match, in words. */
  score: string | null
}

/** The activities that somebody had a ticket for: GET /adventures/tickets/past. */
export type PastTicketsPage = {
  items: PastTicket[]
  nextBefore: string | null
  total: number
  byKind: Partial<Record<AdventureKind, number>>
}

export type PastTicket = {
  ticketId: string
  adventureId: string
  type: string
  typeLabel: string
  title: string
  place: string
  /** People on the ticket. */
  spots: number
  cover: string | null
  startAt: string
  attended: boolean
  myRating: number | null
  canReview: boolean
  /** The next date of the same activity. */
  nextAt: string | null
}
