import type {
  CompanyAccount,
  CompanyCard,
  CompanyInvoice,
  CompanyTransaction,
} from '@/core/api/records/company'
import type { CompanyRole, DependantRelationship, WellnessAllowances } from '@/rules'

import type { Contact } from '../people/contacts'

export type Company = Pick<
  CompanyAccount,
  'id' | 'name' | 'ref' | 'handle' | 'status' | 'reviewNote' | 'approvalOverCents' | 'costCentres'
> & {
  /** When it came to ZUVO. */
  since: string
  /** What it says of itself on its public page. */
  bio?: string | null
  website?: string | null
  kraPin?: string
  address?: string
  /** Of whoever brought it to ZUVO. */
  partnerCode?: string
  billingEmail: string | null
  walletCents: number
  /** Of the wallet, the newest first: they add up to what is in it. */
  transactions: CompanyTransaction[]
  /** For people without limits of their own. Null is no limit. */
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
  /** Empty: all. */
  allowedKinds: NonNullable<CompanyAccount['allowedKinds']>
  plans: StoredPlan[]
  /** When it got the first of them. From then on they are free for some months. */
  plansSince?: number
  /** What ZUVO has charged for them since, the newest last. */
  wellnessFees: { month: string; amountCents: number; paid: boolean }[]
  /** How many relatives somebody may take along on their plan; 0 is none. */
  dependantsMax: number
  /** The part of ZUVO’s fees that it gets back. */
  feeBackBps: number
  /** 0: nothing is booked on invoice. */
  creditLimitCents: number
  invoices: CompanyInvoice[]
  /** `isRefused` is how its bank answers from now on. */
  card: CompanyCard & { isRefused?: boolean }
  members: CompanyMember[]
  handleChangedAt?: number
  formerHandles: string[]
}

export type StoredPlan = { id: string; name: string; allowances: WellnessAllowances }

/** Somebody’s place in a company. */
export type CompanyMember = {
  id: string
  /** Null until an invitation is taken up. */
  personId: string | null
  role: CompanyRole
  department: string | null
  bookingLimitCents: number | null
  monthlyLimitCents: number | null
  /** Their wellness plan. */
  planId: string | null
  joinedAt: number | null
  pausedAt: number | null
  /** How they were invited, and by which name. */
  invitation?: CompanyInvitation
  /** Whose plan they are on as a relative, by that one’s place. */
  dependantOf?: string
  relationship?: DependantRelationship
}

export type CompanyInvitation = {
  contact: Contact
  name: string | null
  at: number
  state: 'queued' | 'sent' | 'opened'
  /** The secret of its link, which works once. */
  token: string
}
