import type {
  CompanyApprovalReason,
  CompanyChannel,
  CompanyRole,
  CompanySpendKind,
  CompanyStatus,
  DependantRelationship,
  WellnessAllowances,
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
  /** Relatives on the person's wellness plan, and how many there may be. */
  family?: { members: CompanyDependant[]; max: number } | null
  /** Requests that wait for this person's decision. */
  approvalsWaiting?: number
}

export type CompanyDependant = {
  id: string
  name: string | null
  phone: string | null
  relationship: DependantRelationship | null
  /** "invited" until they have joined. */
  status: string
}

/** A company as its people see it: GET /companies/{id}. What a role may not see isn't sent. */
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
  /** The line of credit for bookings on invoice; null or 0 is none. */
  creditLimitCents?: number | null
  owedOnAccountCents?: number
  creditAvailableCents?: number
  invoices?: CompanyInvoice[]
  /** There when the wallet can be topped up by card; the fee in basis points. */
  cardTopup?: { feeBps: number } | null
  savedCard?: CompanyCard | null
  transactions?: CompanyTransaction[]
  members?: CompanyMember[]
  defaultBookingLimitCents: number | null
  defaultMonthlyLimitCents: number | null
  approvalOverCents: number | null
  costCentres: string[]
  billingEmail?: string | null
  allowedKinds?: CompanySpendKind[]
  wellnessPlans?: WellnessPlan[]
  wellnessFee?: {
    perPersonCents: number
    inPilot: boolean
    pilotEndsAt: string | null
    thisMonth: { amountCents: number; paid: boolean } | null
  } | null
  dependantsMax?: number | null
  bio?: string | null
  website?: string | null
}

export type CompanyTransaction = {
  id: string
  type: string
  channel: CompanyChannel | null
  at: string
  notes: string | null
  /** Below 0 it left the wallet. */
  amountCents: number
}

export type CompanyInvoice = {
  id: string
  number: string
  /** "paid", "overdue", or anything else while it is due. */
  status: string
  amountCents: number
  paidCents: number
  dueAt: string
  /** "2027-01-A" is 1 to 15 January, "2027-01-B" the rest of it. */
  period: string
}

/** When the company's card is charged by itself. */
export type CompanyCardMode = 'off' | 'top_up' | 'per_booking'

export type CompanyCard = {
  mode: CompanyCardMode
  topupBelowCents: number | null
  topupAmountCents: number | null
  card: { brand: string | null; last4: string; paused: boolean } | null
  lastFailedAt: string | null
}

/** Somebody in a company, as its admins see them. */
export type CompanyMember = {
  id: string
  /** Null until they have joined. */
  name: string | null
  email: string | null
  phone: string | null
  status: 'invited' | 'active'
  /** How far an invitation by mail has got. */
  invite: 'queued' | 'sent' | 'opened' | null
  role: CompanyRole
  department: string | null
  pausedAt: string | null
  isMe: boolean
  /** Their own; null when the company's hold. */
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
  spentThisMonthCents: number
}

export type WellnessPlan = {
  id: string
  name: string
  /** People on it. */
  members: number
  /** For one person. */
  monthlyTotalCents: number
  allowances: WellnessAllowances
}

/** A request to pay, as those see it who decide: an item of GET /companies/{id}/approvals. */
export type CompanyApproval = {
  id: string
  status: CompanyApprovalStatus
  /** The time is held until then. */
  expiresAt: string
  amountCents: number
  employee: string | null
  booking: { listing: string; start: string } | null
  reason: CompanyApprovalReason
  costCentre: string | null
  note: string | null
  /** Whoever asks has asked for it, and can't decide it. */
  mine: boolean
  decisionNote: string | null
}

export type CompanyApprovalStatus =
  | 'pending'
  /** Approved, and paid as soon as the wallet has the money. */
  | 'funding'
  | 'approved'
  | 'declined'
  | 'expired'
  | 'failed'

/** The same as whoever has asked sees it. */
export type MyCompanyRequest = Pick<
  CompanyApproval,
  'id' | 'status' | 'reason' | 'decisionNote' | 'amountCents'
> & { bookingId: string; listing: string | null; start: string | null }

/** GET /company-invites/{token} */
export type CompanyInvite = {
  company: string
  roleLabel: string
  email: string
  name: string | null
  hasAccount: boolean
}

// Paying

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
