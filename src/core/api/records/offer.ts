import type { OfferKind } from '@/rules'

/** What an owner takes off at one place for a while. */
export type Offer = {
  id: string
  kind: OfferKind
  percent: number
  /** Last-minute only: how soon after booking a time has to start. */
  windowMinutes: number | null
  endsAt: string
  live: boolean
}

/** What offers of one kind have brought in, and cost. */
export type OfferResult = {
  kind: OfferKind | 'quiet_hours'
  bookings: number
  rentalCents: number
  givenCents: number
}

/** GET /listings/{id}/offers */
export type ListingOffers = {
  offers: Offer[]
  results: OfferResult[]
  listingCreatedAt: string
  /** When the price last went up. */
  priceRaisedAt: string | null
  /** Of a stay: how many first bookings its launch offer covers. */
  launchBookings: number | null
  /** Cheaper hours or nights. Null for services, which have a menu. */
  quietHours: { label: string }[] | null
}
