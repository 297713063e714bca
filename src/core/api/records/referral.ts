/** GET /referrals/me: somebody's invites, and the booking credit they hold. Money is in cents. */
export type ReferralSummary = {
  code: string
  link: string
  /** Otherwise rewards are paused, and the code is good for nothing. */
  enabled: boolean
  /** What a friend gets off their first booking, and the person once that is paid. */
  welcomeCents: number
  rewardCents: number
  /** Friends who joined with the code, and those who brought a reward. */
  invited: number
  rewarded: number
  earnedCents: number
  creditCents: number
  /** When the next of it expires, and how much. */
  creditExpiresAt?: string | null
  creditExpiringCents: number
  /** They may still say which friend invited them. */
  canEnterCode: boolean
}

/** POST /referrals/claim */
export type ClaimedReferral = ReferralSummary & { invitedBy: string }

/** POST /credits/redeem */
export type RedeemedCode = ReferralSummary & { amountCents: number; expiresAt?: string | null }
