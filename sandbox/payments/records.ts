import type { PaymentAttempt } from '@/core/api/records/payment'

/** Money that reached a booking. */
export type Payment = {
  at: number
  by: 'wallet' | 'mpesa' | 'card' | 'family' | 'company'
  /** Without the fee of a card. */
  amountCents: number
  /** What stands on the receipt: M-Pesa's code, or who paid. */
  reference: string
}

/** A prompt or a card page that somebody was sent, and what their money is for. */
export type Attempt = {
  /** That of the prompt or card page too. */
  id: string
  payerId: string
  bookingId: string
  purpose: 'booking' | 'extension' | 'overtime'
  by: 'mpesa' | 'card'
  /** The phone that was asked. Empty for a card. */
  phone: string
  at: number
  amountCents: number
  status: PaymentAttempt['status']
  failureCode: string | null
  /** Puts the money to its use. False when there is none any more: the slot went, or was paid. */
  spend: (payment: Payment) => boolean
}

export type WalletMoveType =
  'owner_earning' | 'cancellation_refund' | 'deposit_refund' | 'renter_credit' | 'booking_payment'

/** A line of somebody's wallet. */
export type WalletMove = {
  id: string
  personId: string
  type: WalletMoveType
  /** Below 0 it went out. */
  amountCents: number
  notes: string
  at: number
}
