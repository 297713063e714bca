import type { CancellationPolicy, ListingCategory, OfferKind } from '@/rules'

import type { CoPay } from './company'
import type { RefundShare } from './payment'

/** Who shares the price of a booking with the person. */
export type SharedPrice = CoPay & { company: { id: string; name: string }; costCentre?: string }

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
  /** Whose place it is. Unknown to some servers. */
  owner?: { fullName: string }
  /** Who comes: for the people of the place. Unknown to some servers. */
  renter?: { fullName: string }
  /** "ZV-2027-0000123" */
  bookingRef: string
  startDatetime: string
  /** Exclusive for a membership or pack: its last day is the one before. */
  endDatetime: string
  createdAt: string
  holdExpiresAt: string | null
  /** A company or relative was asked to pay, and hasn't. */
  waitsForApproval?: boolean
  /** A prompt was sent for it, or other money asked for. Unknown to some servers. */
  paymentStarted?: boolean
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
  /** Of the rental, what the other team of a challenge pays back. Unknown to some servers. */
  opponentsPart?: number
  walletCreditApplied?: number
  /**
   * Whoever pays for the renter's family, once they have paid this: what others pay back goes to them.
   * Unknown to some servers.
   */
  familyPayer?: string
  /** Until it is paid, or somebody chooses anew who pays. Unknown to some servers. */
  coPay?: SharedPrice | null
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
  /** What has gone back, the deposit or more, and to whom. Unknown to some servers. */
  refundedTo?: RefundShare[]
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
  | 'bookingRef'
  | 'status'
  | 'renterId'
  | 'ownerId'
  | 'listingId'
  | 'listing'
  | 'owner'
  | 'startDatetime'
  | 'endDatetime'
  | 'createdAt'
  | 'holdExpiresAt'
  | 'waitsForApproval'
  | 'totalCharged'
  | 'sponsorPaidCents'
  | 'walletCreditApplied'
  | 'coPay'
  | 'isMembership'
  | 'isDayPass'
  | 'packVisits'
  | 'visitsUsed'
  | 'overtimeOwed'
> & {
  /** A member has checked in today. */
  visitedToday?: boolean
  /** It is over, and nobody came. Unknown to some servers. */
  isNoShow?: boolean
}

/** An item of GET /bookings/team. */
export type TeamBooking = Pick<Booking, 'id' | 'status' | 'startDatetime' | 'endDatetime'> & {
  listing: { title: string } | null
  team: { name: string }
  myCheckedInAt: string | null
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
  refundTo?: RefundShare[]
  /**
   * What players from outside have paid the person for this game. They have it back from the
   * person’s wallet. Unknown to some servers.
   */
  playersGetBackCents?: number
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

/** How to get into a stay: GET /bookings/{id}/stay-access. Guests learn it a day before check-in. */
export type StayAccess = {
  /** Minutes after midnight. */
  checkInMin: number
  checkOutMin: number
} & (
  | { available: false; revealAt: string }
  | {
      available: true
      revealAt: string
      address: string
      latitude: number
      longitude: number
      /** "The key is in the box beside the door." */
      access: string
      /** Whom to call. */
      contact: { name: string; phone: string }
    }
)

/** Where an appointment takes place, and what is still to come: GET /bookings/{id}/service. */
export type ServiceVisit = {
  /** The provider comes to the customer. */
  atHome: boolean
  service: string
  /** Told once the customer has paid. */
  where?: { address: string; lat: number; lng: number } | null
  /**
   * What is still to be paid. A company that has paid the deposit pays it too, unless its wallet
   * can't. Unknown to some servers.
   */
  balance?: {
    dueCents: number
    dueAt: string
    company?: { name: string; canPay: boolean }
  } | null
  /** Work that is handed over afterwards. */
  delivery?: {
    days?: number | null
    dueAt?: string | null
    deliveredAt?: string | null
    link?: string | null
    note?: string | null
    /** When the provider is paid, unless the customer confirms sooner. */
    releaseAt?: string | null
  } | null
}

/** Whoever scanned the code at the door: POST /checkin/listing-qr. */
export type ListingCheckIn = {
  booking_id: string
  access: 'renter' | 'team_member'
  team: string | null
  listing: string
  booked_by: string | null
  checked_in_count: number
  /** Of a pack; without a `total`, of a membership. */
  visit: { used: number; total: number | null; left: number | null } | null
}
