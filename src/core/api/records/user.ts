import type { InterestKey, LoyaltyTier, ScoreBand } from '@/rules'

/** The signed-in person's own record: the reply of GET /users/me. Changed by the server only. */
export type CurrentUser = {
  id: string
  full_name?: string | null
  /** Lower case, without "@". */
  handle?: string | null
  avatar_url?: string | null
  /** The sign-in number, which is also the M-Pesa number: "+254 7•• ••• 678". */
  phone_masked: string
  phone_verified?: boolean | null
  email?: string | null
  email_verified?: boolean | null
  /** Hosts listings. */
  is_owner?: boolean | null
  /** ZUVO staff. */
  is_admin?: boolean | null
  /** Under 18: no Community and Messages, and a family payer pays. */
  teen?: boolean | null
  /** May pay with a company's money. */
  company_money?: boolean | null
  kyc_status?: 'verified' | 'pending' | 'none' | 'rejected' | null
  licence_status?: 'verified' | 'pending' | 'none' | 'rejected' | null
  interests?: InterestKey[] | null
  area?: string | null
  bio?: string | null
  job_title?: string | null
  work?: { company: { id: string; name: string } } | null
  wallet_balance_cents?: number | null
  loyalty_tier?: LoyaltyTier | null
  score_band?: ScoreBand | null
  zuvo_score?: number | null
  completed_bookings?: number | null
  member_since?: string | null
  owner_fee_waived_until?: string | null
  /** The terms in force, and those this person accepted. */
  legal_version?: string | null
  terms_version?: string | null
  browse_privately?: boolean | null
  hide_from_connections?: boolean | null
  marketing_opt_in?: boolean | null
  /** A missing key counts as true. */
  email_prefs?: Partial<Record<'activity' | 'owner_reports' | 'company_reports', boolean>> | null
  preferred_language?: 'en' | 'sw' | null
}

/** A phone or browser on which somebody has used their account. */
export type Device = {
  id: string
  /** "Chrome on Linux" */
  label: string
  /** It is the one that asks. */
  current: boolean
  firstSeenAt: string
  lastSeenAt: string
}

/** What happens to an account that is deleted, and what is still in the way. */
export type DeletionCheck = {
  wallet_balance_cents: number
  summary: { removed: string[]; kept: string[] }
  /** Empty when it can be deleted. The server may know more codes than the app. */
  blockers: { code: string; text: string }[]
  needs_password: boolean
  /** To be typed, in capitals. */
  confirm_word: string
}
