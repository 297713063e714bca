import type { CompanyRole, CompanySpendKind } from '@/rules'

/** One of the person's places in a company: an item of GET /companies/mine. */
export type MyCompany = {
  company: { id: string; name: string }
  status: 'active' | 'invited' | 'paused'
  role: CompanyRole
  /** May book with the company's money. */
  canPay: boolean
  isDependant?: boolean
  /** All kinds of spending when absent. */
  allowedKinds?: CompanySpendKind[] | null
  /** Null is no limit. */
  bookingLimitCents: number | null
  leftThisMonthCents: number | null
  /** Above this amount somebody has to approve. */
  approvalOverCents: number | null
  costCentres: string[]
  wellness?: { planName: string; kinds: { kind: string; leftCents: number }[] } | null
}
