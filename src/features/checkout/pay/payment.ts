import type { Booking } from '@/core/api/records/booking'
import type { MyCompany } from '@/core/api/records/company'
import type { FamilyMember } from '@/core/api/records/family'
import type { CurrentUser } from '@/core/api/records/user'
import { countdown, formatKes, formatTime } from '@/core/format'
import { PAYMENT_FAILURE } from '@/entities/payment/attempt'
import { cardCharged } from '@/entities/payment/switches'
import { companyMayPay, familyMayPay, type PayMethod } from '@/entities/payment/whoMayPay'
import { HOUR_MS, MINUTE_MS, STK_PUSH_TIMEOUT_MS, STK_RESEND_AFTER_MS } from '@/rules'

/* What the Pay screen goes by: who can pay and how much, how far a payment is, what is said of it. */

type T = (text: string, values?: Record<string, string | number>) => string

// Who can pay, and how much. All amounts are in cents.

type Known = {
  booking: Booking
  me: Pick<CurrentUser, 'teen' | 'wallet_balance_cents'> | null
  /** Undefined while card payments are off. */
  cardPayments?: { feeBps: number }
  walletPayments: boolean
  relative?: FamilyMember
  /** Whether a family's money may go to this place; unknown until the place is loaded. */
  verified?: boolean
  memberships: MyCompany[]
  /** Whether wellness plans may pay at this place. */
  plansPay: boolean
}

/** What somebody has pressed. It counts only where it is possible. */
type Wish = { method: PayMethod; companyId: string | null; useWallet: boolean }

export type WaysToPay = ReturnType<typeof waysToPay>

export function waysToPay(known: Known, wish: Wish) {
  const { booking, me, relative, memberships, plansPay } = known
  const { totalCharged, balanceDue = 0, sponsorPaidCents = 0, walletCreditApplied = 0 } = booking
  const category = booking.listing?.category
  const teen = me?.teen ?? false
  const forTeam = Boolean(booking.teamId)

  const card = forTeam || balanceDue > 0 ? undefined : known.cardPayments
  const family =
    familyMayPay(relative, { category, forTeam, teen }) &&
    known.verified &&
    walletCreditApplied === 0 &&
    balanceDue === 0
      ? relative
      : undefined
  const companies =
    forTeam || teen || walletCreditApplied > 0
      ? []
      : memberships.filter((row) => companyMayPay(row, category, plansPay))
  const company = companies.find((row) => row.company.id === wish.companyId)

  const method = teen ? 'family' : wish.method
  const by: PayMethod =
    (method === 'card' && card) || (method === 'family' && family) ? method : 'mpesa'

  const dueCents = totalCharged - balanceDue - sponsorPaidCents
  const balanceCents = me?.wallet_balance_cents ?? 0
  const hasWallet =
    known.walletPayments &&
    !company &&
    !teen &&
    by !== 'family' &&
    (walletCreditApplied > 0 || (balanceCents > 0 && by !== 'card'))
  const fromBalance = hasWallet && wish.useWallet ? Math.min(balanceCents, dueCents) : 0
  const walletCents = walletCreditApplied || fromBalance
  const restCents = Math.max(0, dueCents - walletCents)

  return {
    teen,
    card,
    /** The person's own place in the family, where its payer can pay. */
    family,
    companies,
    company,
    /** How it will be paid unless a company does. */
    by,
    dueCents,
    wallet: hasWallet ? { balanceCents, paidCents: walletCreditApplied } : undefined,
    /** Paid by the wallet already, or about to be. */
    walletCents,
    /** What the wallet is still to be asked for. */
    walletToTakeCents: walletCreditApplied ? 0 : fromBalance,
    restCents,
    /** The rest with the card's fee. */
    cardCents: by === 'card' && card ? cardCharged(restCents, card.feeBps) : 0,
  }
}

// How far the payment is

const CARD_PAGE_TIMEOUT_MS = 15 * MINUTE_MS

/** What this visit has asked for. Times are `serverNow`. */
export type Asked = {
  /** The prompt or card page that is followed. */
  attemptId: string | null
  /** The last one that was sent or opened, also once it is given up. */
  last: { by: 'mpesa' | 'card'; at: number } | null
  /** Where the card page is. */
  checkoutUrl: string | null
  /** The family's payer was asked, and has until then. */
  familyUntil: string | null
}

export const NOTHING_ASKED: Asked = {
  attemptId: null,
  last: null,
  checkoutUrl: null,
  familyUntil: null,
}

/** 0 when the slot isn't held any more. */
export const holdLeftMs = ({ holdExpiresAt }: Pick<Booking, 'holdExpiresAt'>, now: number) =>
  holdExpiresAt ? Math.max(0, Date.parse(holdExpiresAt) - now) : 0

const timedOut = ({ last }: Asked, now: number) =>
  last !== null && now - last.at > (last.by === 'card' ? CARD_PAGE_TIMEOUT_MS : STK_PUSH_TIMEOUT_MS)

/** A new prompt so soon would only cover the one on its way. */
export const canResend = ({ last }: Asked, now: number) =>
  last === null || now - last.at >= STK_RESEND_AFTER_MS

export type Stage = 'released' | 'failed' | 'family' | 'cardPage' | 'prompt' | 'choose'

/** `failed` is the code of the followed attempt, once it has failed. */
export function stageOf(
  booking: Pick<Booking, 'status' | 'holdExpiresAt'>,
  asked: Asked,
  failed: string | undefined,
  now: number,
): Stage {
  if (booking.status === 'payment_failed' || holdLeftMs(booking, now) === 0) return 'released'
  if (failed) return 'failed'
  if (asked.familyUntil) return 'family'
  if (!asked.attemptId || timedOut(asked, now)) return 'choose'
  return asked.last?.by === 'card' ? 'cardPage' : 'prompt'
}

// What is said

export function holdText(t: T, booking: Pick<Booking, 'holdExpiresAt'>, now: number): string {
  const leftMs = holdLeftMs(booking, now)
  return leftMs > HOUR_MS && booking.holdExpiresAt
    ? t('Slot held until {time}', { time: formatTime(booking.holdExpiresAt) })
    : t('Slot held for {time}', { time: countdown(leftMs) })
}

/** Money that was asked for may still arrive: then nobody can say that none was taken. */
export const releasedText = (moneyMayHaveLeft: boolean) =>
  moneyMayHaveLeft
    ? 'Payment wasn’t completed in time, so the slot was released. Anything you have already paid will be returned.'
    : 'Payment wasn’t completed in time, so the slot was released. You have not been charged.'

export function failureText({ last }: Asked, code: string): { title: string; body: string } {
  if (last?.by === 'card' && code !== 'CARD_DECLINED') {
    return {
      title: 'Card payment not completed',
      body: 'The card page closed before the payment went through. You haven’t been charged.',
    }
  }
  return (
    PAYMENT_FAILURE[code] ?? {
      title: 'Payment didn’t go through',
      body: 'M-Pesa didn’t complete the payment. You haven’t been charged.',
    }
  )
}

export const timeoutText = (asked: Asked, now: number): string | null => {
  if (!timedOut(asked, now)) return null
  return asked.last?.by === 'card'
    ? 'The card payment wasn’t finished in time. Try again.'
    : 'The M-Pesa prompt timed out. Try again.'
}

/** On the paying button, unless a company pays. */
export function payButtonText(t: T, ways: WaysToPay): string {
  const { by, family, dueCents, walletCents, restCents, cardCents } = ways
  if (by === 'family' && family) {
    return t('{name} pays {amount}', { name: family.payer_name, amount: formatKes(dueCents) })
  }
  if (restCents === 0) return t('Pay {amount} from my wallet', { amount: formatKes(walletCents) })
  if (by === 'card') return t('Pay {amount} by card', { amount: formatKes(cardCents) })
  const mpesa = t('Pay {amount} with M-Pesa', { amount: formatKes(restCents) })
  return walletCents > 0 ? `${mpesa} + ${formatKes(walletCents)} ${t('wallet')}` : mpesa
}
