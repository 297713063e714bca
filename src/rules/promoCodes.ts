/** Codes that give booking credit, and the order in which credit is spent. */
import { msOf, type Instant } from './internal/calendar'
import { kes } from './money'

export const PROMO_CODE_MIN = 4
export const PROMO_CODE_MAX = 20
/** The most credit that one code may carry. */
export const PROMO_MAX_CENTS = kes(10_000)

/** "save-20 now" is SAVE20NOW. Null when it is too short or too long. */
export function normalizePromoCode(text?: string | null): string | null {
  const code = (text ?? '').toUpperCase().replace(/[^A-Z0-9]/g, '')
  return code.length >= PROMO_CODE_MIN && code.length <= PROMO_CODE_MAX ? code : null
}

export type PromoProblem =
  | 'PROMO_CODE_INVALID'
  | 'PROMO_ENDED'
  | 'PROMO_ALREADY_USED'
  | 'PROMO_USED_UP'
  | 'PROMO_NEW_CUSTOMERS_ONLY'

export function promoProblem(promo: {
  found: boolean
  active: boolean
  redeemBy?: Instant | null
  now: Instant
  /** By this person. */
  alreadyRedeemed: boolean
  /** By everybody. None is no limit. */
  maxRedemptions?: number | null
  redemptions: number
  newCustomersOnly: boolean
  paidBookings: number
}): PromoProblem | null {
  if (!promo.found || !promo.active) return 'PROMO_CODE_INVALID'
  if (promo.redeemBy != null && msOf(promo.redeemBy) <= msOf(promo.now)) return 'PROMO_ENDED'
  if (promo.alreadyRedeemed) return 'PROMO_ALREADY_USED'
  if (promo.maxRedemptions != null && promo.redemptions >= promo.maxRedemptions) {
    return 'PROMO_USED_UP'
  }
  return promo.newCustomersOnly && promo.paidBookings > 0 ? 'PROMO_NEW_CUSTOMERS_ONLY' : null
}

// Credit

export type CreditGrant = {
  amountCents: number
  createdAt: Instant
  /** None: it doesn't expire. */
  expiresAt?: Instant | null
}
export type CreditUse = { at: Instant; cents: number }

/**
 * What each grant has left now, in the order in which they are spent: soonest-expiring first,
 * then oldest first. A use draws on the grants that were live at its moment and, when they don't
 * cover it, on the others.
 */
export function creditLeft<Grant extends CreditGrant>(
  grants: readonly Grant[],
  uses: readonly CreditUse[],
  now: Instant,
): { grant: Grant; leftCents: number }[] {
  const purse = [...grants]
    .sort((a, b) => compare(expiryOf(a), expiryOf(b)) || msOf(a.createdAt) - msOf(b.createdAt))
    .map((grant) => ({ grant, leftCents: Math.max(0, grant.amountCents) }))

  for (const use of [...uses].sort((a, b) => msOf(a.at) - msOf(b.at))) {
    const at = msOf(use.at)
    const wasLive = ({ grant }: { grant: Grant }) =>
      msOf(grant.createdAt) <= at && expiryOf(grant) > at

    let owedCents = Math.max(0, use.cents)
    const payers = [...purse.filter(wasLive), ...purse.filter((entry) => !wasLive(entry))]
    for (const payer of payers) {
      const paidCents = Math.min(owedCents, payer.leftCents)
      payer.leftCents -= paidCents
      owedCents -= paidCents
    }
  }

  return purse.map(({ grant, leftCents }) => ({
    grant,
    leftCents: expiryOf(grant) > msOf(now) ? leftCents : 0,
  }))
}

/** The credit there is, and how much of it goes next and when. */
export function creditSummary(
  grants: readonly CreditGrant[],
  uses: readonly CreditUse[],
  now: Instant,
): { availableCents: number; nextExpiry: number | null; expiringCents: number } {
  const open = creditLeft(grants, uses, now).filter(({ leftCents }) => leftCents > 0)
  const sum = (entries: typeof open) =>
    entries.reduce((total, { leftCents }) => total + leftCents, 0)

  const nextExpiry = Math.min(...open.map(({ grant }) => expiryOf(grant)))
  if (nextExpiry === Infinity) {
    return { availableCents: sum(open), nextExpiry: null, expiringCents: 0 }
  }
  const expiring = open.filter(({ grant }) => expiryOf(grant) === nextExpiry)
  return { availableCents: sum(open), nextExpiry, expiringCents: sum(expiring) }
}

const expiryOf = ({ expiresAt }: CreditGrant): number =>
  expiresAt == null ? Infinity : msOf(expiresAt)

/** Not by subtraction: two grants without an expiry would give NaN. */
const compare = (a: number, b: number): number => (a === b ? 0 : a < b ? -1 : 1)
