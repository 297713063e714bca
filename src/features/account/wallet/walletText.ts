/*
 * Turns wallet records into lines ready to show, with title, detail, amount and colour. Movements
 * and payouts look their wording up in a map, while pending earnings and held deposits share
 * expectedLine, which asks whenText how long the money will take. Amounts come in cents and go
 * through formatKes. Nothing here reads the clock, so callers pass in now.
 */
import type { ExpectedMoney, Payout, WalletEntry } from '@/core/api/records/wallet'
import { dateAndTime, formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { colors } from '@/core/ui/theme'
import { formatKes } from '@/rules'

/**
 * A type missing here is shown under its raw name by movementLine.
 */
const MOVEMENTS = new Map([
  ['owner_earning', 'Earnings'],
  ['split_reimbursement', 'Teammate share'],
  ['cancellation_refund', 'Cancellation refund'],
  ['deposit_refund', 'Deposit returned'],
  ['renter_credit', 'Credit'],
  ['dispute_refund', 'Dispute refund'],
  ['dispute_compensation', 'Dispute compensation'],
  ['booking_payment', 'Used on a booking'],
  ['promotion', 'Promotion'],
  ['withdrawal', 'Withdrawn to M-Pesa'],
  ['payout_reversal', 'Payout returned'],
  ['league_fee_refund', 'League entry fee refunded'],
  ['league_prize', 'League prize 🏆'],
  ['advance_fee', 'Advance payout fee'],
])

/**
 * An unknown status falls back to its raw name in amber.
 */
const PAYOUT_STATES = new Map([
  ['pending', { label: 'Queued', color: colors.amber }],
  ['held', { label: 'Under review', color: colors.amber }],
  ['processing', { label: 'Sending', color: colors.amber }],
  ['completed', { label: 'Sent ✓', color: colors.good }],
  ['failed', { label: 'Failed — refunded', color: colors.error }],
])

/** One line of the wallet: what it was, what else there is to say, and how much. */
export type MoneyLineText = {
  id: string
  title: string
  /** The title is a reference, and lines up with those above and below. */
  mono?: boolean
  sub: string
  amount: string
  color: string
}

/**
 * The sign is written by hand and the amount made positive, so minus 40,000 cents become −KES 400.
 */
export function movementLine({ id, type, notes, createdAt, amount }: WalletEntry): MoneyLineText {
  const cameIn = amount > 0
  return {
    id,
    title: MOVEMENTS.get(type) ?? type,
    sub: `${notes ?? ''} · ${formatDate(createdAt)}`,
    amount: `${cameIn ? '+' : '−'}${formatKes(Math.abs(amount))}`,
    color: cameIn ? colors.good : colors.error,
  }
}

export function payoutLine({
  id,
  type,
  status,
  createdAt,
  feeAmount,
  netAmount,
}: Payout): MoneyLineText {
  const state = PAYOUT_STATES.get(status) ?? { label: status, color: colors.amber }
  return {
    id,
    title: type === 'weekly' ? 'Weekly payout' : 'Withdrawal',
    mono: true,
    sub: joined(state.label, formatDate(createdAt), feeAmount && `fee ${formatKes(feeAmount)}`),
    amount: formatKes(netAmount),
    color: state.color,
  }
}

/**
 * The satisfies check makes the compiler ask for a text when waits_for gains a value. At run time
 * an unknown value falls back to SETTLED.
 */
const WAITS_FOR = {
  return_photos: 'once the return photos are taken',
  delivery: 'once the work is delivered',
  review: 'once ZUVO approves the cause',
} as const satisfies Record<NonNullable<ExpectedMoney['waits_for']>, string>

const SETTLED = 'once it’s settled'

/** Until when it takes. A moment that has passed without the money is none: a dispute, say, goes on. */
function whenText({ releases_at, waits_for }: ExpectedMoney, now: number): string {
  // A condition still open outranks any date.
  if (waits_for) return WAITS_FOR[waits_for] ?? SETTLED
  if (!releases_at) return 'after the session ends'
  // With releases_at on 13 Jan at 13:30, a look on 12 Jan gives that date; from that moment on it
  // is SETTLED.
  return Date.parse(releases_at) > now ? dateAndTime(releases_at) : SETTLED
}

/**
 * Without a title the booking reference takes its place, marked as mono.
 */
const expectedLine = (
  money: ExpectedMoney,
  { verb, color, now }: { verb: string; color: string; now: number },
): MoneyLineText => ({
  id: `${verb} ${money.booking_ref}`,
  title: money.title ?? money.booking_ref,
  mono: money.title === undefined,
  sub: `${verb} ${whenText(money, now)}`,
  amount: formatKes(money.amount_cents),
  color,
})

export const earningLine = (earning: ExpectedMoney, now: number) =>
  expectedLine(earning, { verb: 'Releases', color: colors.amber, now })

export const depositLine = (deposit: ExpectedMoney, now: number) =>
  expectedLine(deposit, { verb: 'Returned', color: colors.info, now })
