import type { FamilyGroup, FamilyRelationship } from '@/rules'

/** Beyond a limit the payer is asked, or it isn't possible. */
export type OverLimit = 'ask' | 'refuse'

/** The person's own place in a family, whose payer pays for them. */
export type FamilyMember = {
  payer_name: string
  /** Only an active member is paid for. */
  status: 'active' | 'invited' | 'paused'
  /** A teen can't leave. */
  kind?: 'adult' | 'teen'
  /** What the payer allows. */
  groups: FamilyGroup[]
  /** Null is no limit. */
  left_this_month_cents: number | null
  spent_this_month_cents?: number
  monthly_limit_cents?: number | null
  booking_limit_cents?: number | null
  over_limit?: OverLimit
  /** What stays within the limits is paid at once. Without a card the payer is asked each time. */
  card_on_file?: boolean
}

/** Somebody would like to pay for the person. */
export type FamilyInvite = { id: string; payer_name: string; monthly_limit_cents: number | null }

/** GET /family/me */
export type MyFamily = { member?: FamilyMember | null; invites?: FamilyInvite[] }

/** GET /family: those whom the person pays for. */
export type FamilyAccount = {
  members: FamilyMembership[]
  requests: FamilyRequest[]
  /** For what is within the limits. */
  card: FamilyCard | null
  card_payments: boolean
  max_members: number
  teen_accounts: boolean
}

export type FamilyMembership = {
  id: string
  name: string | null
  phone_masked: string
  status: 'invited' | 'active' | 'paused'
  kind: 'adult' | 'teen'
  age: number | null
  relationship: FamilyRelationship
  monthly_limit_cents: number | null
  booking_limit_cents: number | null
  spent_this_month_cents: number
  groups: FamilyGroup[]
  over_limit: OverLimit
}

export type FamilyCard = {
  brand: string | null
  last4: string | null
  exp_month: number | null
  exp_year: number | null
  /** Somebody has disputed a charge on it. */
  paused: boolean
}

/** A booking that waits for the payer. */
export type FamilyRequest = {
  id: string
  member: string | null
  amount_cents: number
  listing: string | null
  start: string | null
  reason: 'over_month' | 'over_booking' | 'no_card' | 'card_failed'
  /** "waiting", "paying" while a prompt is open, or how it has ended. */
  status: string
  /** Why its last payment by M-Pesa failed, which can be tried again. */
  failure_code?: string | null
  expires_at: string
}

/** GET /family/members/{id}/activity */
export type FamilyActivityItem = {
  kind: string
  id: string
  title: string
  when: string
  amount_cents: number
  refunded_cents: number
  /** What teammates have paid back of it. */
  shares_back_cents: number
  paid_at: string
  status: string
}

/** GET /family/statement?month=… */
export type FamilyStatement = {
  month: string
  /** After refunds and teammates' shares. */
  total_cents: number
  people: {
    id: string
    name: string
    net_cents: number
    monthly_limit_cents: number | null
    items: Omit<FamilyActivityItem, 'when' | 'status'>[]
  }[]
}
