import { errorMessage } from '@/core/api/errorMessage'
import type { Booking } from '@/core/api/records/booking'
import { countdown, endText } from '@/core/format/dates'
import type { Translate } from '@/core/i18n/language'
import { isOffline } from '@/entities/booking/qrSecret'
import { PAYMENT_FAILURE } from '@/entities/payment/attempt'
import type { Payers } from '@/entities/payment/usePayers'
import type { Sent } from '@/entities/payment/usePrompt'
import { walletFirst } from '@/entities/payment/walletFirst'
import type { Purchase } from '@/entities/payment/whoMayPay'
import {
  cardCharged,
  HOUR_MS,
  MINUTE_MS,
  STK_PUSH_TIMEOUT_MS,
  STK_RESEND_AFTER_MS,
  formatKes,
} from '@/rules'

import { overBudget } from '../overBudget'

/* What the Pay screen goes by: what is to be paid, how far that is, and what is said of it. */

// What is to be paid, in cents

/** A booking that was begun with the person's own money is finished with it. */
export function purchaseOf({
  listing,
  teamId,
  balanceDue,
  walletCreditApplied,
}: Booking): Purchase {
  return {
    kind: listing?.category,
    forTeam: Boolean(teamId),
    noCard: Boolean(balanceDue),
    noFamily: Boolean(balanceDue || walletCreditApplied),
    noCompany: Boolean(walletCreditApplied),
  }
}

export type WaysToPay = ReturnType<typeof waysToPay>

export function waysToPay(
  booking: Booking,
  { company, method, card }: Pick<Payers, 'company' | 'method' | 'card'>,
  wallet: { isOn: boolean; balanceCents: number; isWanted: boolean },
) {
  const { totalCharged, balanceDue = 0, sponsorPaidCents = 0 } = booking
  const { walletCreditApplied: paidCents = 0 } = booking
  const dueCents = totalCharged - balanceDue - sponsorPaidCents
  const isOwnMoney = !company && method !== 'family'
  const { isOffered, ...first } = walletFirst({
    ...wallet,
    isOpen: wallet.isOn && isOwnMoney && (paidCents > 0 || method !== 'card'),
    dueCents,
    paidCents,
  })
  return {
    ...first,
    dueCents,
    /** With what is due later, which a company weighs too. */
    wholeCents: dueCents + balanceDue,
    wallet: isOffered ? { ...wallet, dueCents, paidCents } : null,
    /** The rest with the card's fee. */
    cardCents: method === 'card' && card ? cardCharged(first.restCents, card.feeBps) : 0,
  }
}

// How far the payment is

const CARD_PAGE_TIMEOUT_MS = 15 * MINUTE_MS

/** What this visit has asked for. */
type Progress = {
  sent: Sent | null
  /** The last one that was sent is followed still. */
  isFollowing: boolean
  /** The code of its failure. */
  failed?: string
  /** The family's payer was asked, and has until then. */
  familyUntil: string | null
}

/** 0 when the slot isn't held any more. */
export const holdLeftMs = ({ holdExpiresAt }: Pick<Booking, 'holdExpiresAt'>, now: number) =>
  holdExpiresAt ? Math.max(0, Date.parse(holdExpiresAt) - now) : 0

const timedOut = (sent: Sent | null, now: number) =>
  sent !== null && now - sent.at > (sent.by === 'card' ? CARD_PAGE_TIMEOUT_MS : STK_PUSH_TIMEOUT_MS)

/** A new prompt so soon would only cover the one on its way. */
export const canResend = (sent: Sent | null, now: number) =>
  sent === null || now - sent.at >= STK_RESEND_AFTER_MS

export type Stage = 'released' | 'failed' | 'approval' | 'cardPage' | 'prompt' | 'choose'

export function stageOf(
  booking: Pick<Booking, 'status' | 'holdExpiresAt' | 'waitsForApproval'>,
  { sent, isFollowing, failed, familyUntil }: Progress,
  now: number,
): Stage {
  if (booking.status === 'payment_failed' || holdLeftMs(booking, now) === 0) return 'released'
  if (familyUntil || booking.waitsForApproval) return 'approval'
  if (failed) return 'failed'
  if (!isFollowing || timedOut(sent, now)) return 'choose'
  return sent?.by === 'card' ? 'cardPage' : 'prompt'
}

// What is said

/** `still` after a payment that failed. */
export function holdText(
  t: Translate,
  booking: Pick<Booking, 'holdExpiresAt'>,
  now: number,
  { still = false } = {},
): string {
  const leftMs = holdLeftMs(booking, now)
  if (leftMs > HOUR_MS && booking.holdExpiresAt) {
    const time = endText(now, booking.holdExpiresAt)
    return t(still ? 'Your slot is still held until {time}.' : 'Slot held until {time}', { time })
  }
  const time = countdown(leftMs)
  return t(still ? 'Your slot is still held for {time}.' : 'Slot held for {time}', { time })
}

/** Money that was asked for may still arrive: then nobody can say that none was taken. */
export const releasedText = (moneyMayHaveLeft: boolean) =>
  moneyMayHaveLeft
    ? 'Payment wasn’t completed in time, so the slot was released. Anything you have already paid will be returned.'
    : 'Payment wasn’t completed in time, so the slot was released. You have not been charged.'

/** Nobody is charged before they approve. */
export const NOT_APPROVED =
  'Whoever was asked to pay hasn’t approved it, so the slot was released. Nobody has been charged.'

export function failureText(sent: Sent | null, code: string): { title: string; body: string } {
  if (sent?.by === 'card' && code !== 'CARD_DECLINED') {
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

/** Once the wallet has paid its part, without the last sentence: that nothing was taken. */
export function failureBody(
  t: Translate,
  { body }: { body: string },
  walletPaidCents: number,
): string {
  const saysUncharged = /you haven’t been charged\.$/i.test(body)
  return saysUncharged && walletPaidCents > 0 ? t(body).replace(/\s*[^.]+\.$/, '') : t(body)
}

/**
 * Why the booking couldn't be read just now. Whoever waits hears only of their own connection: a
 * server in trouble is asked again by itself, and “Please try again” could have them pay twice.
 */
export const unreadText = (failure: unknown, stage: Stage): string | null =>
  failure && (stage === 'choose' || isOffline(failure)) ? errorMessage(failure) : null

export const timeoutText = (sent: Sent | null, now: number): string | null => {
  if (!timedOut(sent, now)) return null
  return sent?.by === 'card'
    ? 'The card payment wasn’t finished in time. Try again.'
    : 'The M-Pesa prompt timed out. Try again.'
}

/** On the paying button, unless a company pays. */
export function payButtonText(
  t: Translate,
  { method, family }: Pick<Payers, 'method' | 'family'>,
  { dueCents, toTakeCents, walletCents, restCents, cardCents }: WaysToPay,
): string {
  if (method === 'family' && family) {
    return t('{name} pays {amount}', { name: family.payer_name, amount: formatKes(dueCents) })
  }
  if (restCents === 0) return t('Pay {amount} from my wallet', { amount: formatKes(walletCents) })
  if (method === 'card') return t('Pay {amount} by card', { amount: formatKes(cardCents) })
  const mpesa = t('Pay {amount} with M-Pesa', { amount: formatKes(restCents) })
  return toTakeCents > 0 ? `${mpesa} + ${formatKes(toTakeCents)} ${t('wallet')}` : mpesa
}

/** Below the paying button: where the money comes from, and who keeps it. */
export function safetyText(
  t: Translate,
  payers: Pick<Payers, 'company' | 'method' | 'family' | 'cover' | 'asWork'>,
  { restCents, wholeCents }: WaysToPay,
): string {
  const { company, method, family } = payers
  const kept = t('held by ZUVO until your booking is done')
  if (company) {
    return overBudget(payers, wholeCents, 'approval').reason
      ? `🏢 ${t('Paid once your company approves it')} · ${kept}`
      : `🏢 ${t('Paid straight from the company — no M-Pesa prompt')} · ${kept}`
  }
  const paid =
    method === 'card'
      ? t('Card details go to Paystack, never to ZUVO')
      : method === 'family' && family
        ? t('{name} pays', { name: family.payer_name })
        : t(restCents > 0 ? 'Paid securely with M-Pesa' : 'Paid from your ZUVO wallet')
  return `🔒 ${paid} · ${kept}`
}
