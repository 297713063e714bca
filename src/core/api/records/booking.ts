import type { CancellationPolicy, ListingCategory, OfferKind, ScoreBand } from '@/rules'

export type BookingStatus =
  /** Held until `holdExpiresAt`, waiting for the money. */
  | 'pending_payment'
  /** The hold ended without payment; the slot is free again. */
  | 'payment_failed'
  /** Paid, waiting for check-in. */
  | 'confirmed'
  /** Checked in; the session runs. */
  | 'active'
  /** Ended; the money waits for `fundsReleaseAt`. */
  | 'completed'
  | 'cancelled_renter'
  | 'cancelled_owner'
  /** The money is frozen until a decision. */
  | 'disputed'
  | 'refunded'

/**
 * A renter's claim on a listing for a time. The server owns it and every change to it. Amounts in
 * cents; a missing amount is 0, a missing flag false.
 */
export type Booking = {
  id: string
  status: BookingStatus
  renterId: string
  ownerId: string
  listingId: string
  listing: { title: string; category: ListingCategory } | null
  /** "ZV-2027-0000123" */
  bookingRef: string
  startDatetime: string
  /** Exclusive for a membership or pack: its last day is the one before. */
  endDatetime: string
  createdAt: string
  holdExpiresAt: string | null
  spots?: number
  guestCount?: number
  teamId?: string | null
  isDayPass?: boolean
  /** A monthly membership, or a visit pack when `packVisits` is set. */
  isMembership?: boolean
  packVisits?: number | null
  visitsUsed?: number
  /** Latest first, one a Nairobi day. */
  visits?: { day: string; checkedInAt: string }[]
  serviceName?: string | null
  serviceAtHome?: boolean
  baseAmount: number
  offerDiscount?: number | null
  offerKind?: OfferKind | 'quiet_hours' | null
  platformFee: number
  protectionFee: number
  depositAmount: number
  totalCharged: number
  /** Part of the total that is paid later. */
  balanceDue?: number
  sponsorPaidCents?: number
  walletCreditApplied?: number
  ownerPayout: number
  cancellationPolicy: CancellationPolicy | null
  timer: {
    /** Set at check-in. */
    actualStart: string | null
    status: 'running' | 'extended' | 'no_show' | 'ended'
    overtimeMinutes?: number
  } | null
  overtimeCharge?: number
  overtimeFromDeposit?: number
  overtimeOwed?: number
  overtimeSettledHow?: 'paid_direct' | 'waived' | 'ops_waived' | null
  overtimeSettledCents?: number
  fundsReleaseAt: string | null
  fundsReleasedAt: string | null
  invoiceNumber: string | null
  billingName?: string | null
  billingKraPin?: string | null
  billingEmail?: string | null
  billingAddress?: string | null
  companyInvoice?: {
    awaitingPayment: boolean
    invoice: { number: string; dueAt: string } | null
  } | null
  renterUnder18?: boolean
}

/** An item of GET /bookings: what the person rents, and what is booked of theirs. */
export type BookingListItem = Pick<
  Booking,
  | 'id'
  | 'status'
  | 'renterId'
  | 'ownerId'
  | 'listingId'
  | 'listing'
  | 'startDatetime'
  | 'endDatetime'
  | 'createdAt'
  | 'holdExpiresAt'
  | 'totalCharged'
  | 'isMembership'
  | 'isDayPass'
  | 'packVisits'
  | 'visitsUsed'
  | 'overtimeOwed'
> & {
  /** A member has checked in today. */
  visitedToday?: boolean
}

/** An item of GET /bookings/team. */
export type TeamBooking = Pick<Booking, 'id' | 'status' | 'startDatetime' | 'endDatetime'> & {
  listing: { title: string } | null
  team: { name: string }
  myCheckedInAt: string | null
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

/** The server's price for a booking by the hour or day, before it is held. */
export type BookingQuote = {
  /** Charged now, the deposit included. */
  totalChargedCents: number
  /** What the renter pays, without the deposit. */
  feesTotalCents: number
  /** The rental after the owner's offer. */
  baseCents: number
  depositCents: number
  offer?: { kind: OfferKind | 'quiet_hours'; discountCents: number; percent: number } | null
  referralCreditCents?: number
  surchargeCents?: number
  platformFeeBps: number
  /** Holds the round-up of the total to the next KES 50. */
  platformFeeCents: number
  protectionFeeBps: number
  protectionFeeCents: number
  riskMultiplierHundredths: number
  band: ScoreBand
  cancellationPolicy?: CancellationPolicy
  cancellationSummary?: string
  freeCancellationUntil: string | null
  units: { kind: 'days' | 'hours'; count: number }
  priceLines?: QuoteLine[]
}

/** The running session of a booking: GET /bookings/{id}/session. */
export type BookingSession = {
  scheduled_end?: string | null
  /** Time is up, and for how long more can still be paid for. */
  extend_window?: {
    time_up: boolean
    open: boolean
    paid_end: string
    closes_at: string
  } | null
  overtime: { rate_per_min_cents: number }
  extension_options?: {
    minutes: number
    total_cents: number
    available: boolean
    reason?: string
  }[]
  pending_attempt?: { purpose: string; attempt_id: string } | null
}

/** What cancelling now would give back: GET /bookings/{id}/cancellation. */
export type CancellationPreview = {
  paid: boolean
  renterRefundCents: number
  /** Who gets how much of it back. Unknown to some servers. */
  refundTo?: {
    to: 'wallet' | 'company' | 'family' | 'mpesa' | 'teammates'
    name?: string
    cents: number
  }[]
  refundPercent: number
  depositCents: number
  feesKeptCents: number
  lateCancellation: boolean
  summary: string
}

/** The key of a booking's rotating QR code: GET /qr/booking/{id}. */
export type BookingQrKey = {
  payload: {
    bookingId: string
    listingId: string
    renterId: string
    validFrom: string
    validUntil: string
  }
  secret_hex: string
  valid_from: string
  valid_until: string
}

/** Whoever was let in at the gate: POST /qr/scan. */
export type BookingScan = {
  renter_name?: string
  booking_ref: string
  /** Of a visit pack; without a `total`, of a membership. */
  visit?: { used: number; total: number | null; left?: number | null }
}
