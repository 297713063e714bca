import type { Booking, BookingQrKey, BookingQuote } from '@/core/api/records/booking'

import type { Payment } from '../payments/records'

/** A booking as the server keeps it: what the app reads, and what stays inside. */
export type StoredBooking = Booking & {
  inside: {
    /** The rates of its quote, at which more time is sold too. */
    rates: Pick<BookingQuote, 'platformFeeBps' | 'protectionFeeBps' | 'riskMultiplierHundredths'>
    /** Booking credit that went into it. */
    creditCents: number
    payments: Payment[]
    /** Signed into its QR code once, whatever happens to its times. */
    qr: { payload: BookingQrKey['payload']; secretHex: string }
    /** Somebody else was asked for the money, and the slot waits for their answer. */
    waitsForAnswer: boolean
  }
}
