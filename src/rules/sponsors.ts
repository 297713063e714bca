/**
 * Sponsor links: parents, supporters and local businesses pay a part of a team's booking by
 * M-Pesa, without the app. The slot is held meanwhile.
 */
import { msOf, type Instant } from './internal/calendar'
import { CENTS_PER_KES, kes } from './money'
import { REFERRAL_ALPHABET } from './referrals'
import { HOUR_MS } from './time'

/** Smallest payment, unless less than this is left to pay. */
export const SPONSOR_MIN_CENTS = kes(100)
export const SPONSOR_NAME_MAX = 60
export const SPONSOR_MESSAGE_MAX = 140

export const SPONSOR_CODE_ALPHABET = REFERRAL_ALPHABET
export const SPONSOR_CODE_LENGTH = 8

export const sponsorLink = (webOrigin: string, code: string): string =>
  `${webOrigin.replace(/\/$/, '')}/pay/${code}`

// Holding the slot

export const SPONSOR_HOLD_MAX_MS = 6 * HOUR_MS
export const SPONSOR_HOLD_BEFORE_START_MS = 2 * HOUR_MS

/**
 * Until when sponsors can pay, or null when the booking starts too soon. A hold that is there
 * already is never cut short.
 */
export function sponsorHoldUntil(
  now: Instant,
  start: Instant,
  currentEnd?: Instant | null,
): number | null {
  const limit = Math.min(
    msOf(now) + SPONSOR_HOLD_MAX_MS,
    msOf(start) - SPONSOR_HOLD_BEFORE_START_MS,
  )
  if (limit <= msOf(now)) return null
  return currentEnd == null ? limit : Math.max(limit, msOf(currentEnd))
}

// Paying

export type SponsorAmountProblem =
  'WHOLE_SHILLINGS_ONLY' | 'ALREADY_PAID' | 'MORE_THAN_LEFT' | 'BELOW_SPONSOR_MINIMUM'

export function sponsorAmountError(
  amountCents: number,
  leftCents: number,
): SponsorAmountProblem | null {
  if (!(amountCents > 0) || amountCents % CENTS_PER_KES !== 0) return 'WHOLE_SHILLINGS_ONLY'
  if (leftCents <= 0) return 'ALREADY_PAID'
  if (amountCents > leftCents) return 'MORE_THAN_LEFT'
  return amountCents < Math.min(SPONSOR_MIN_CENTS, leftCents) ? 'BELOW_SPONSOR_MINIMUM' : null
}

// Giving back

/**
 * Shares a refund out in proportion to what each paid, in whole shillings as far as it goes, and
 * never gives anybody back more than they paid. KES 350 to payers of 300, 200 and 100 is
 * 175, 117 and 58.
 */
export function shareRefund(refundCents: number, paidCents: readonly number[]): number[] {
  const payers = paidCents.map((cents) => ({ paid: Math.max(0, cents), back: 0, cutOff: 0 }))
  const totalPaid = payers.reduce((total, { paid }) => total + paid, 0)
  if (!(refundCents > 0) || totalPaid === 0) return payers.map(() => 0)

  const refund = Math.min(refundCents, totalPaid)
  let rest = refund
  for (const payer of payers) {
    const exact = (refund * payer.paid) / totalPaid
    payer.back = Math.floor(exact / CENTS_PER_KES) * CENTS_PER_KES
    payer.cutOff = exact - payer.back
    rest -= payer.back
  }

  const give = (payer: (typeof payers)[number], cents: number) => {
    payer.back += cents
    rest -= cents
  }

  // A shilling each, first to those who lost most to the rounding.
  for (const payer of [...payers].sort((a, b) => b.cutOff - a.cutOff || b.paid - a.paid)) {
    if (rest >= CENTS_PER_KES && payer.back + CENTS_PER_KES <= payer.paid) {
      give(payer, CENTS_PER_KES)
    }
  }
  // The odd cents, first to whoever paid most.
  for (const payer of [...payers].sort((a, b) => b.paid - a.paid)) {
    give(payer, Math.min(rest, payer.paid - payer.back))
  }
  return payers.map(({ back }) => back)
}
