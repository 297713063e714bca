/** Money of a booking that reaches the wallet once the booking is settled. */
export type ExpectedMoney = {
  booking_ref: string
  /** What it is for, where people know no reference: a date of a class. Unknown to some servers. */
  title?: string
  /** Null until the session has ended. */
  releases_at: string | null
  amount_cents: number
  /**
   * What has to be done first, whatever the time: by its owner, or by ZUVO, which reviews a cause.
   * Unknown to some servers.
   */
  waits_for?: 'return_photos' | 'delivery' | 'review'
}

/** The reply of GET /wallet. Only its movements come in camel case. */
export type WalletSummary = {
  /** Can be spent or withdrawn now. */
  balance_cents: number
  /** Of an owner. */
  pending_earnings: ExpectedMoney[]
  /** Paid by a renter, and coming back. */
  held_deposits: ExpectedMoney[]
  transactions: WalletEntry[]
}

export type WalletEntry = {
  id: string
  /** What kind of movement: "cancellation_refund". The server may know more of them than the app. */
  type: string
  /** In cents. Above 0 it came in. */
  amount: number
  notes: string | null
  createdAt: string
}

/** Money on its way to the person’s M-Pesa. */
export type Payout = {
  id: string
  /** "weekly" is free and goes by itself; the person asked for any other. */
  type: string
  status: 'pending' | 'held' | 'processing' | 'completed' | 'failed'
  createdAt: string
  /** In cents. */
  feeAmount: number | null
  /** What arrives, in cents. */
  netAmount: number
  /** Begins with a code: "MPESA_LIMIT: …" */
  failureReason: string | null
  mpesaReceipt: string | null
}

/** The reply of GET /payouts. */
export type Payouts = {
  next_weekly_payout_at: string | null
  min_withdrawal_cents: number
  payouts: Payout[]
}
