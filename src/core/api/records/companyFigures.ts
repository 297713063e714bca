import type { CompanyRole, WellnessKind } from '@/rules'

import type { MyCompanyRequest } from './company'

/** The oldest first, the current month last; after refunds. */
export type SpendMonth = { month: string; spentCents: number }

/** `kind` is one of the company's, or "wellness". Before refunds, as is all of the last 90 days. */
export type SpendByKind = { kind: string; count: number; cents: number }

export type CompanySpendEntry = {
  type: string
  id: string
  title: string
  /** Left out where it is always the same person. */
  who?: string
  at: string
  kind: string
  /** It went on the invoice, not out of the wallet. */
  onInvoice: boolean
  status: string
  amountCents: number
}

type ApprovalCounts = Record<'pending' | 'approved' | 'declined' | 'expired', number>

/** GET /companies/{id}/insights */
export type CompanyInsights = {
  months: SpendMonth[]
  projection: {
    projectedCents: number
    /** Null when only this month's pace was to go by. */
    averageCents: number | null
    day: number
    daysInMonth: number
    /** By how much the wallet runs short. */
    topUpCents: number
  } | null
  totals: {
    spent90dCents: number
    bookings90d: number
    avgBookingCents: number
    cancelled90d: number
    bookers90d: number
    members: number
    paused: number
    invited: number
  }
  approvals: ApprovalCounts
  /** Who books most first. Without an id, they have left. */
  people: {
    memberId: string | null
    name: string
    count: number
    department: string | null
    cents: number
  }[]
  byKind: SpendByKind[]
  byDepartment: { department: string; cents: number }[]
  recent: CompanySpendEntry[]
}

/** GET /companies/{id}/me/insights */
export type MyCompanyUse = {
  monthlyLimitCents: number | null
  spentThisMonthCents: number
  pace: { projectedCents: number; day: number; daysInMonth: number }
  months: SpendMonth[]
  totals: {
    spent90dCents: number
    bookings90d: number
    cancelled90d: number
    avgMonthCents: number
  }
  byKind: SpendByKind[]
  requests: MyCompanyRequest[]
  recent: CompanySpendEntry[]
}

/** GET /companies/{id}/members/{memberId}/insights */
export type CompanyPerson = {
  name: string | null
  role: CompanyRole
  department: string | null
  joinedAt: string | null
  status: string
  isMe: boolean
  pausedAt: string | null
  /** Whose wellness plan they are on as a relative. */
  dependantOfId: string | null
  relationship: string | null
  wellnessPlanId: string | null
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
  /** Those in force: their own, else the company's. */
  effectiveBookingLimitCents: number | null
  effectiveMonthlyLimitCents: number | null
  /** What the monthly limit counts: all of the month but what their wellness plan has paid. */
  spentThisMonthCents?: number
  months: SpendMonth[]
  totals: { bookings90d: number; spent90dCents: number; cancelled90d: number }
  approvals: ApprovalCounts
  byKind: SpendByKind[]
  recent: CompanySpendEntry[]
}

/** GET /companies/{id}/statement?month=… */
export type CompanyStatement = {
  openingCents: number
  closingCents: number
  totals: {
    toppedUpCents: number
    spentCents: number
    refundedCents: number
    discountCents: number
    /** What ZUVO has sent back to the company or charged it for; below 0 it left the wallet. */
    otherCents?: number
  }
  byEmployee: {
    employee: string
    department: string | null
    bookings: number
    netCents: number
  }[]
  /** "None" is without. */
  byCostCentre: { costCentre: string; netCents: number }[]
  byDepartment: { department: string; netCents: number }[]
}

/** GET /companies/{id}/wellness/report */
export type WellnessReport = {
  month: string
  spendCents: number
  allowanceCents: number
  usedPct: number
  participationPct: number
  active: number
  enrolled: number
  costPerActiveCents: number
  /** `people` is null where so few used it that they could be told. */
  byKind: { kind: WellnessKind; cents: number; people: number | null }[]
  minPeople: number
}
