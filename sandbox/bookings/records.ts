import type { Booking, BookingQrKey } from '@/core/api/records/booking'
import type { Review } from '@/core/api/records/listing'
import type { BookingQuote } from '@/core/api/records/quote'

import type { Payment } from '../payments/records'
import type { Brought } from '../promotions/store'

export type Address = { address: string; lat: number; lng: number }

/** `kinds/kinds.ts` has what each of them does. */
export type BookingKind =
  'hours' | 'stay' | 'service' | 'dayPass' | 'membership' | 'pack' | 'quoted'

/** A booking as the server keeps it: what the app reads, and what stays inside. */
export type StoredBooking = Booking & {
  inside: {
    kind: BookingKind
    /** What was asked for. The same once more means the same booking. */
    asked: string
    /** The rates of its quote, at which more time is sold too. */
    rates?: Pick<BookingQuote, 'platformFeeBps' | 'protectionFeeBps' | 'riskMultiplierHundredths'>
    /** Rented by the day, which also tells how it is extended. */
    byTheDay?: boolean
    /** How much less it costs because of quiet hours or nights. */
    quietCents?: number
    /** The same because a stay is long. */
    longStayCents?: number
    /** Part of the rental, but refunded in full whenever it is cancelled. */
    cleaningCents?: number
    /** The part of the rental that ZUVO keeps of what the host gets. */
    hostFeeBps: number
    service?: {
      /** Where the provider comes to. Null at their own place. */
      customerAt: Address | null
      /** For work that is handed over afterwards. */
      deliveryDays: number | null
      delivery: { at: number; link: string; note: string | null } | null
    }
    /** The sponsored card that led its renter there. */
    brought?: Brought
    /** Teammates who pay a part of it back once it is paid. */
    splitMemberIds?: string[]
    /** The challenge that it is for, whose other team may pay a part. */
    challengeId?: string
    /** Booking credit that went into it. */
    creditCents: number
    payments: Payment[]
    /** What the owner has got of the payout already. `fundsReleasedAt` is when they had all. */
    paidOutCents: number
    /** When those who paid the deposit had it back, as far as it was theirs. */
    depositReturnedAt: string | null
    /** Signed into its QR code once, whatever happens to its times. */
    qr: Pick<BookingQrKey, 'payload' | 'secret_hex'>
    /** Somebody else was asked for the money, and the slot waits for their answer. */
    waitsForAnswer: boolean
    /** Lets whoever has the link read the receipt. */
    receiptToken: string
    /** When it was first clear that the renter is there, which can be before check-in opens. */
    cameAt?: number
    /** When each came, by their ids: the renter, and the players of a team. */
    arrivals: Record<string, string>
    endedAt: number | null
    /** How far it was moved from the time that was booked, at whose price and hours it stays. */
    movedMs: number
    /** What its two sides were reminded of. */
    reminded: string[]
    /** ZUVO has settled a dispute about it. */
    isSettled?: boolean
    /** What that gave back of the rental. */
    rentalBackCents?: number
    reviews: { renter?: WrittenReview; owner?: WrittenReview }
  }
}

export type WrittenReview = Review & { writtenAt: number }
