import type { PaymentAttempt } from '@/core/api/records/payment'

import type { Bill } from './bill'

/** Money that arrived for something. */
export type Payment = {
  at: number
  by: 'wallet' | 'mpesa' | 'card' | 'family' | 'company'
  /** Whoever paid; null for somebody without an account, who has only a `phone`. */
  payerId: string | null
  /** "+2547…": of whoever has no account, or whose money goes back there. */
  phone?: string
  /** Without the fee of a card. */
  amountCents: number
  /** What it is for, where no deposit is in it: more time, a teammate's part, or having been late. */
  justFor?: 'rental' | 'overtime'
  /** The other team of a match, whose part it is. */
  ofTeam?: string | null
  /** What the card company took on top. */
  cardFeeCents?: number
  /** What stands on the receipt: M-Pesa's code, or who paid. */
  reference: string
  /** The company that it came from, and out of what. */
  companyId?: string
  fromPlan?: boolean
  /** What the company got back at once: the owner's rate for its people, and a part of ZUVO's fee. */
  discountCents?: number
  /** That part. */
  feeBackCents?: number
  /** The part of it that the company still owes, on which invoice. */
  onInvoice?: { invoiceId: string; cents: number }
  /** What has gone back since. */
  refundedCents?: number
  /** What teammates have paid back of it: from then on that part is theirs. */
  sharesBackCents?: number
}

/** What is left of a payment, and so can still go back. */
export const leftOf = ({
  amountCents,
  discountCents = 0,
  refundedCents = 0,
  sharesBackCents = 0,
}: Payment) => amountCents - discountCents - refundedCents - sharesBackCents

/** The same for all of them. */
export const leftIn = (payments: readonly Payment[]) =>
  payments.reduce((sum, payment) => sum + leftOf(payment), 0)

export const paidIn = (payments: readonly Payment[], by?: Payment['by']) =>
  payments
    .filter((payment) => by === undefined || payment.by === by)
    .reduce((sum, { amountCents }) => sum + amountCents, 0)

/** A prompt or a card page that somebody was sent, and what their money is for. */
export type Attempt = {
  /** That of the prompt or card page too. */
  id: string
  /** Null for somebody without an account. */
  payerId: string | null
  /** The booking, ticket or whatever it pays for, and what of it. */
  forId: string
  purpose: string
  /** What the payer reads: "Ticket TK-00012". */
  text: string
  by: 'mpesa' | 'card'
  /** The phone that was asked. Empty for a card. */
  phone: string
  at: number
  amountCents: number
  status: PaymentAttempt['status']
  failureCode: string | null
  /**
   * Puts the money to its use, and gives true. Otherwise the payer has it back, and reads why: the text
   * that this gives, or after false that it was no longer needed.
   */
  spend: (payment: Payment) => boolean | string
  /** Has open apps read again what it was for. */
  onFail: () => void
}

/** Somebody can't pay for something by themselves, and asks whoever pays for them. */
export type PaymentRequest = {
  id: string
  bill: Bill
  /** "Faith Achieng" */
  from: string
  /** What it is for, as far as those may know who decide. */
  title: string
  at: number
  /** Who is asked: a company, or somebody who pays for their family. */
  companyId?: string
  payerId?: string
  /** Each of those who may decide gets a link with a secret of its own. */
  links: { personId: string; secret: string }[]
  /** A company's or a family's, as the app knows it, and in words. */
  reason: string
  reasonText: string
  costCentre: string | null
  note: string | null
  decisionNote: string | null
  amountCents: number
  expiresAt: number
  status:
    | 'waiting'
    /** Approved, and paid as soon as the company has the money. */
    | 'funding'
    /** A prompt is on the payer's phone. */
    | 'paying'
    | 'approved'
    | 'declined'
    | 'expired'
    | 'failed'
  /** Of its last payment by M-Pesa. */
  failureCode?: string | null
  /**
   * Gives "paying" where whoever approved it has to enter their PIN first, and "funding" where the
   * money isn't there yet.
   */
  pay: (by?: 'card' | 'mpesa') => 'approved' | 'paying' | 'funding'
}

export type WalletMoveType =
  | 'owner_earning'
  | 'cancellation_refund'
  | 'deposit_refund'
  | 'renter_credit'
  | 'booking_payment'
  | 'split_reimbursement'
  | 'dispute_refund'
  | 'dispute_compensation'
  | 'withdrawal'
  | 'advance_fee'
  | 'payout_reversal'
  | 'promotion'
  | 'league_fee_refund'
  | 'league_prize'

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
