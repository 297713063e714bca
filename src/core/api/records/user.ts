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
  phone_verified?: boolean
  email?: string | null
  email_verified?: boolean
  /** Hosts listings. */
  is_owner?: boolean
  /** ZUVO staff. */
  is_admin?: boolean
  /** Under 18: no Community and Messages, and a family payer pays. */
  teen?: boolean
  /** May pay with a company's money. */
  company_money?: boolean
  kyc_status?: 'verified' | 'pending' | 'none' | 'rejected'
  licence_status?: 'verified' | 'pending' | 'none' | 'rejected'
  interests?: InterestKey[]
  area?: string | null
  bio?: string | null
  job_title?: string | null
  work?: { company: { id: string; name: string } } | null
  wallet_balance_cents?: number
  loyalty_tier?: LoyaltyTier
  score_band?: ScoreBand
  zuvo_score?: number
  completed_bookings?: number
  member_since?: string | null
  owner_fee_waived_until?: string | null
  /** The terms in force, and those this person accepted. */
  legal_version?: string | null
  terms_version?: string | null
  browse_privately?: boolean
  hide_from_connections?: boolean
  marketing_opt_in?: boolean
  /** A missing key counts as true. */
  email_prefs?: Partial<Record<'activity' | 'owner_reports' | 'company_reports', boolean>>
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
