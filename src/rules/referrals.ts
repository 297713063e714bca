/**
 * Inviting friends: both sides get booking credit, which comes off the platform's fee and can't
 * be withdrawn.
 */
import { DAY_MS, msOf, type Instant } from './internal/calendar'
import { kes } from './money'

/** Shillings of credit, unless the platform settings say otherwise. */
export const REFERRAL_REWARD_DEFAULT_KES = 200
export const REFERRAL_WELCOME_DEFAULT_KES = 200

/** Time after signing up within which a friend's code can be entered. */
export const REFERRAL_CLAIM_DAYS = 14
/** Rewards that one inviter can earn in a month. */
export const REFERRAL_MONTHLY_CAP = 20
/** The friend's first booking earns the reward from this price on. */
export const REFERRAL_MIN_BOOKING_CENTS = kes(500)

/** Nothing that is misread aloud or on paper: no 0, 1, I, L and O. */
export const REFERRAL_ALPHABET = '23456789ABCDEFGHJKMNPQRSTUVWXYZ'
export const REFERRAL_CODE_LENGTH = 6

/** "ab-c 23x" is ABC23X. Null when it can't be a code. */
export function normalizeReferralCode(text?: string | null): string | null {
  const symbols = (text ?? '').toUpperCase().replace(/[^A-Z0-9]/g, '')
  const known = Array.from(symbols).every((symbol) => REFERRAL_ALPHABET.includes(symbol))
  return symbols.length === REFERRAL_CODE_LENGTH && known ? symbols : null
}

/** A code from six random bytes. */
export const referralCodeFrom = (bytes: ArrayLike<number>): string =>
  Array.from({ length: REFERRAL_CODE_LENGTH }, (_, place) =>
    REFERRAL_ALPHABET.charAt((bytes[place] ?? 0) % REFERRAL_ALPHABET.length),
  ).join('')

export type ReferralProblem =
  | 'REFERRALS_OFF'
  | 'REFERRAL_CODE_INVALID'
  | 'REFERRAL_OWN_CODE'
  | 'REFERRAL_ALREADY_CLAIMED'
  | 'REFERRAL_AFTER_BOOKING'
  | 'REFERRAL_TOO_LATE'

export function referralClaimProblem(claim: {
  enabled: boolean
  codeFound: boolean
  ownCode: boolean
  alreadyReferred: boolean
  paidBookings: number
  now: Instant
  signedUpAt: Instant
}): ReferralProblem | null {
  if (!claim.enabled) return 'REFERRALS_OFF'
  if (!claim.codeFound) return 'REFERRAL_CODE_INVALID'
  if (claim.ownCode) return 'REFERRAL_OWN_CODE'
  if (claim.alreadyReferred) return 'REFERRAL_ALREADY_CLAIMED'
  if (claim.paidBookings > 0) return 'REFERRAL_AFTER_BOOKING'

  const sinceSignUpMs = msOf(claim.now) - msOf(claim.signedUpAt)
  return sinceSignUpMs > REFERRAL_CLAIM_DAYS * DAY_MS ? 'REFERRAL_TOO_LATE' : null
}

/** The credit that a booking uses: all there is, up to what credit may cover. */
export const creditToApply = (availableCents: number, amountCents: number): number =>
  Math.max(0, Math.min(Math.floor(availableCents), Math.floor(amountCents)))
