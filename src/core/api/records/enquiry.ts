import type { CateringPlan, QuoteItem } from '@/rules'

import type { Booking } from './booking'
import type { Quote } from './quote'

export type EnquiryStatus =
  'pending' | 'quoted' | 'accepted' | 'booked' | 'declined' | 'expired' | 'withdrawn'

/** What a renter asks a venue or the operator of an aircraft for. */
export type EnquiryRequest = {
  /** Only of a charter. */
  routeFrom?: string
  /** The same as `routeFrom` where the flight ends where it began. */
  routeTo?: string
  /** One of `EVENT_TYPES`, of a charter one of `CHARTER_TRIP_TYPES`. */
  eventType: string
  startDatetime: string
  endDatetime: string
  /** Guests or passengers. */
  guestCount: number
  cateringPlan?: CateringPlan
  alcoholPlanned: boolean
  budgetMinCents?: number
  budgetMaxCents?: number
  specialRequirements?: string
  message?: string
}

/** One version of the owner's offer. */
export type EnquiryQuote = {
  /** From 1. */
  version: number
  amountCents: number
  items: QuoteItem[]
  notes?: string
  /** Both only where another time is offered than was asked for. */
  startDatetime?: string
  endDatetime?: string
  expiresAt: string
}

/** What the renter pays for the current quote. */
export type EnquiryPrice = {
  baseCents: number
  surchargeCents: number
  platformFeeBps: number
  /** Holds the round-up of the total to the next KES 50. */
  platformFeeCents: number
  protectionFeeCents: number
  depositCents: number
  /** All of it, with the deposit. */
  totalChargedCents: number
} & Partial<Terms>

/** Unknown to some servers. */
type Terms = Pick<Quote, 'cancellationPolicy' | 'cancellationSummary' | 'freeCancellationUntil'>

export type RequestEntry = {
  type: 'request'
  at: string
  startDatetime: string
  endDatetime: string
  guests: number
  message?: string
}

export type QuoteEntry = Required<Pick<EnquiryQuote, 'startDatetime' | 'endDatetime'>> &
  Omit<EnquiryQuote, 'startDatetime' | 'endDatetime'> & {
    type: 'quote'
    at: string
    /** For the time that was asked for. */
    sameTime: boolean
    state: 'current' | 'accepted' | 'replaced' | 'expired' | 'closed'
  }

export type EventEntry = {
  type: 'event'
  at: string
  kind: 'changes_requested' | 'accepted' | 'booked' | 'declined' | 'withdrawn' | 'closed'
  quoteVersion?: number
  message?: string
}

export type NegotiationEntry = RequestEntry | QuoteEntry | EventEntry

/** GET /enquiries/{id}. */
export type Enquiry = EnquiryRequest & {
  id: string
  status: EnquiryStatus
  /** Whoever asks answers for the place; else they rent it. */
  isOwner: boolean
  listing: { title: string }
  renterName?: string
  /** The renter, as the owner sees them. */
  renterProfile?: {
    name: string
    bandLabel: string
    completedBookings: number
    venueBookings: number
    kycVerified: boolean
  }
  /** For the owner: why the time that was asked for can't be had, if it can't. */
  availability?: { requested?: string }
  /** Stands until the next version of the quote. */
  changesRequested?: { message: string }
  closedAt?: string
  closedReason?: string
  quote?: EnquiryQuote
  quoteHistory: EnquiryQuote[]
  negotiation: NegotiationEntry[]
  price?: EnquiryPrice
  /** What became of the quote. Lists of some servers leave it out. */
  booking?: Pick<Booking, 'id' | 'status' | 'bookingRef'>
}

/** GET /enquiries. */
export type EnquiryListItem = Pick<
  Enquiry,
  | 'id'
  | 'status'
  | 'listing'
  | 'renterName'
  | 'routeFrom'
  | 'routeTo'
  | 'eventType'
  | 'startDatetime'
  | 'guestCount'
  | 'changesRequested'
  | 'quote'
  | 'booking'
>
