import type { PaymentAttempt } from '@/core/api/records/payment'

/** Money that reached a booking. */
export type Payment = {
  at: number
  by: 'wallet' | 'mpesa' | 'card' | 'family' | 'company'
  /** Without the fee of a card. */
  amountCents: number
  /** What stands on the receipt: M-Pesa's code, or who paid. */
  reference: string
  /** The company that it came from, and out of what. */
  companyId?: string
  fromPlan?: boolean
  /** The owner's rate for the company's people, which it got back at once. */
  discountCents?: number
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

/** Somebody was asked by mail or SMS to pay for a booking, and presses the link in there. */
export type PaymentRequest = {
  /** Also the secret of the link. */
  id: string
  bookingId: string
  /** "Faith Achieng" */
  from: string
  /** Who may approve: people of the company, or nobody with an account. */
  approverIds: string[]
  reason: string
  note: string | null
  amountCents: number
  expiresAt: number
  status: 'waiting' | 'approved' | 'declined' | 'expired'
  /** Pays for the booking. */
  pay: () => void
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
