import type { CompanyAccount } from '@/core/api/records/company'
import type { CompanyRole, CompanySpendKind, WellnessAllowances } from '@/rules'

export type Company = {
  id: string
  name: string
  /** "CO-4D1E07" */
  ref: string
  handle: string
  /** When it came to ZUVO. */
  since: string
  /** What it says of itself on its public page. */
  bio?: string
  website?: string
  billingEmail: string
  walletCents: number
  /** Newest first. */
  transactions: NonNullable<CompanyAccount['transactions']>
  /** For people without limits of their own. Null is no limit. */
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
  approvalOverCents: number | null
  costCentres: string[]
  /** Empty: all. */
  allowedKinds: CompanySpendKind[]
  plan: { name: string; allowances: WellnessAllowances } | null
  members: CompanyMember[]
}

export type CompanyMember = {
  id: string
  personId: string
  role: CompanyRole
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
  onPlan: boolean
}
