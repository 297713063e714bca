import type {
  CompanyChannel,
  CompanyRole,
  CompanySpendKind,
  CompanyStatus,
  WellnessKind,
} from '@/rules'

/** One of the person's places in a company: an item of GET /companies/mine. */
export type MyCompany = {
  memberId: string
  company: { id: string; name: string; status: CompanyStatus; walletBalanceCents?: number }
  status: 'active' | 'invited'
  role: CompanyRole
  /** May book with the company's money. */
  canPay: boolean
  /** A relative on somebody's wellness plan, which is all they may use. */
  isDependant?: boolean
  paused?: boolean
  /** All kinds of spending when absent. */
  allowedKinds?: CompanySpendKind[] | null
  /** Null is no limit. */
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
  spentThisMonthCents: number
  leftThisMonthCents: number | null
  /** Above this amount somebody has to approve. */
  approvalOverCents: number | null
  /** A booking names one of them when there are any. */
  costCentres: string[]
  wellness?: {
    planName: string
    kinds: { kind: WellnessKind; allowanceCents: number; usedCents: number; leftCents: number }[]
  } | null
  /** Requests that wait for this person's decision. */
  approvalsWaiting?: number
}

/** A company as its people see it: GET /companies/{id}. */
export type CompanyAccount = {
  id: string
  name: string
  /** Quoted on bank transfers. */
  ref: string
  handle: string | null
  status: CompanyStatus
  /** Why it isn't active. */
  reviewNote: string | null
  myRole: CompanyRole
  walletBalanceCents?: number
  transactions?: {
    id: string
    type: string
    channel: CompanyChannel | null
    at: string
    notes: string | null
    /** Below 0 it left the wallet. */
    amountCents: number
  }[]
  defaultBookingLimitCents: number | null
  defaultMonthlyLimitCents: number | null
  approvalOverCents: number | null
  costCentres: string[]
  billingEmail: string | null
  allowedKinds?: CompanySpendKind[]
}

/** A company pays a part of a price, as soon as the person has paid the rest by M-Pesa. */
export type CoPay = {
  youPayCents: number
  companyPaysCents: number
  /** The prompt that was sent for the person's part. Unknown to some servers. */
  attemptId?: string
}

/** What became of a booking that a company was asked to pay: POST /bookings/{id}/pay-company. */
export type CompanyPayment = {
  coPay?: CoPay
  /** Somebody has to approve it; the slot is held until then. */
  pendingApproval?: { expiresAt: string }
}
