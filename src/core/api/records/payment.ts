/** One M-Pesa prompt or card page: GET /payments/attempts/{id}. */
export type PaymentAttempt = {
  status: 'initiated' | 'succeeded' | 'failed' | 'expired'
  failure_code?: string | null
}

/** The server's switches: GET /app/config. */
export type AppConfig = {
  show_price_breakdown?: boolean | null
  wallet_payments?: boolean | null
  wallet?: { apple: boolean; google: boolean } | null
  /** Card payments are on, at this fee. */
  card?: { fee_bps: number } | null
}

/** A part of a refund, and whom it goes to: whoever has paid that part. */
export type RefundShare = {
  to: 'wallet' | 'company' | 'family' | 'mpesa' | 'teammates'
  /** Of "teammates" only where it was the other team of a match. */
  name?: string
  cents: number
}
