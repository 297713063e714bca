import type { FamilyCard, FamilyMembership, OverLimit } from '@/core/api/records/family'
import type { FamilyGroup } from '@/rules'

/** Somebody who pays for others, and whom. */
export type Family = {
  payerId: string
  /** `isRefused` is how its bank answers from now on. */
  card: (FamilyCard & { isRefused?: boolean }) | null
  relatives: Relative[]
}

/** Somebody whose bookings are paid for. */
export type Relative = Limits &
  Pick<FamilyMembership, 'id' | 'name' | 'status' | 'kind' | 'relationship'> & {
    /** Null until an invitation is taken up. */
    personId: string | null
    /** Where they were invited: "+2547…" */
    phone: string
    /** Of a teen: "2011-04-23" */
    dateOfBirth?: string
  }

/** Null is no limit. */
export type Limits = {
  groups: FamilyGroup[]
  monthlyLimitCents: number | null
  bookingLimitCents: number | null
  overLimit: OverLimit
}
