import type { ExpectedMoney, Payout, WalletEntry } from '@/core/api/records/wallet'
import { dateAndTime, formatDate, formatKes, joined } from '@/core/format'
import { colors } from '@/core/ui/theme'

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

const WAITS_FOR = {
  return_photos: 'once the return photos are taken',
  delivery: 'once the work is delivered',
} as const satisfies Record<NonNullable<ExpectedMoney['waits_for']>, string>

const expectedLine = (
  { booking_ref, title, releases_at, amount_cents, waits_for }: ExpectedMoney,
  verb: string,
  color: string,
): MoneyLineText => ({
  id: `${verb} ${booking_ref}`,
  title: title ?? booking_ref,
  mono: title === undefined,
  sub: `${verb} ${
    waits_for
      ? WAITS_FOR[waits_for]
      : releases_at
        ? dateAndTime(releases_at)
        : 'after the session ends'
  }`,
  amount: formatKes(amount_cents),
  color,
})

export const earningLine = (earning: ExpectedMoney) =>
  expectedLine(earning, 'Releases', colors.amber)

export const depositLine = (deposit: ExpectedMoney) =>
  expectedLine(deposit, 'Returned', colors.info)
