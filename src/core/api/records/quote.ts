import type { CancellationPolicy, OfferKind, ScoreBand } from '@/rules'

/** The server's price for a booking of any kind, before it is held. Amounts in cents. */
export type Quote = {
  /** All of it, a refundable deposit included. */
  totalChargedCents: number
  /** The rental after the owner's offer. */
  baseCents: number
  offer?: { kind: OfferKind | 'quiet_hours'; discountCents: number; percent: number } | null
  cancellationPolicy?: CancellationPolicy
  cancellationSummary?: string
  freeCancellationUntil: string | null
}

/** One with ZUVO's fees on top, which the renter pays. Services have none. */
export type QuoteWithFees = Quote & {
  referralCreditCents?: number
  platformFeeBps: number
  /** Holds the round-up of the total to the next KES 50. */
  platformFeeCents: number
  protectionFeeBps: number
  protectionFeeCents: number
  riskMultiplierHundredths: number
  band: ScoreBand
}

/** Some time at one rate, as a line of the price. */
export type QuoteLine = {
  unit?: 'hour' | 'day'
  minutes: number
  rateCents: number
  adjustBps: number
  label?: string
  /** A day's price that took the place of dearer hours. */
  capped?: boolean
}

/** By the hour or day: POST /bookings/quote. */
export type BookingQuote = QuoteWithFees & {
  /** What the renter pays, without the deposit. */
  feesTotalCents: number
  depositCents: number
  surchargeCents?: number
  units: { kind: 'days' | 'hours'; count: number }
  priceLines?: QuoteLine[]
}

/** By the night: POST /bookings/stays/quote. */
export type StayQuote = QuoteWithFees & {
  /** Check-in. */
  start?: string
  end: string
  /** What the guest pays, without the deposit. */
  feesTotalCents: number
  depositCents?: number | null
  /** Nights. */
  units: { count: number }
  /** One for each night, in order. */
  nightLines: { cents: number; label?: string }[]
  extraGuestsCents: number
  /** For staying a week or a month. */
  discountCents: number
  cleaningCents: number
}

/** A day from opening to closing: POST /bookings/day-pass/quote. */
export type DayPassQuote = QuoteWithFees & {
  start: string
  end: string
  depositCents: number
  /** Still to be had that day: passes, or places where the pass holds one. */
  passesLeft: number
}

/** Thirty days: POST /bookings/membership/quote. */
export type MembershipQuote = QuoteWithFees & {
  start: string
  /** Exclusive. */
  end: string
}

/** Some visits, to be used within some time: POST /bookings/pack/quote. */
export type PackQuote = QuoteWithFees & {
  visits: number
  validDays: number
  /** Exclusive. */
  end: string
}

/** An appointment: POST /bookings/services/quote. */
export type ServiceQuote = Quote & {
  service: { name: string; durationMin: number; deliveryDays?: number | null }
  start: string
  /** For the way to the customer. */
  travelCents?: number
  /** The deposit where a balance remains, else the whole price. */
  payNowCents: number
  balanceCents: number
  balanceDueAt: string | null
}
