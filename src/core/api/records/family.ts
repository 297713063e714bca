import type { FamilyGroup } from '@/rules'

/** The person's own place in a family, whose payer pays for them. */
export type FamilyMember = {
  payer_name: string
  /** Only an active member is paid for. */
  status: 'active' | 'invited' | 'paused'
  /** What the payer allows. */
  groups: FamilyGroup[]
  /** Null is no limit. */
  left_this_month_cents: number | null
  /** What stays within the limits is paid at once. Without a card the payer is asked each time. */
  card_on_file?: boolean
}

/** GET /family/me */
export type MyFamily = { member?: FamilyMember }
