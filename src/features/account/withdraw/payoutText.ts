/*
 * Turns a payout's status into an emoji, a title and a sentence or two for the screen. Three
 * statuses have words of their own, and whatever else comes falls to the last case, which says the
 * money is on its way. A failed payout also has its reason looked up by the code it begins with.
 */
import type { Payout } from '@/core/api/records/wallet'
import { PAYOUT_REVIEW_ABOVE_CENTS, formatKes } from '@/rules'

const OURS =
  'A temporary problem on our side stopped this payout. We’ve been alerted — please try again later.'

const REASONS = new Map([
  [
    'NOT_MPESA_NUMBER',
    'This number isn’t registered for M-Pesa, so M-Pesa couldn’t receive the money.',
  ],
  [
    'MPESA_LIMIT',
    'M-Pesa declined it — your M-Pesa account may have reached its balance or daily limit.',
  ],
  ['ZUVO_FLOAT_LOW', OURS],
  ['ZUVO_CONFIG', OURS],
])

/** The reason begins with a code, and may say more. */
function reasonText(reason: string | null) {
  // The match stops at the first character that is neither a capital nor an underscore, so
  // "MPESA_LIMIT: try less" gives "MPESA_LIMIT". A null reason, or one that begins otherwise,
  // gives no code and ends at the general sentence below.
  const [code = ''] = /^[A-Z_]+/.exec(reason ?? '') ?? []
  return REASONS.get(code) ?? 'M-Pesa could not complete this payout.'
}

type PayoutText = { mark: string; title: string; text: string }

/** How a payout to this number stands, in words. */
export function payoutText(payout: Payout, phone: string): PayoutText {
  const net = formatKes(payout.netAmount)
  const { status, mpesaReceipt, failureReason } = payout
  switch (status) {
    case 'failed':
      return {
        mark: '⚠️',
        title: 'Payout failed',
        text: `${reasonText(failureReason)} The money is back in your ZUVO wallet.`,
      }
    case 'held':
      return {
        mark: '🔎',
        title: 'Payout under review',
        text: `Payouts over ${formatKes(PAYOUT_REVIEW_ABOVE_CENTS)} are checked by our team first. ${net} will be sent once approved.`,
      }
    case 'completed':
      return {
        mark: '✅',
        title: 'Sent to M-Pesa',
        text: `${net} was sent to ${phone}.${
          mpesaReceipt ? ` M-Pesa receipt ${mpesaReceipt}.` : ''
        } You'll get an M-Pesa SMS.`,
      }
    default:
      return {
        mark: '📤',
        title: 'Sending to M-Pesa…',
        text: `${net} is being sent to ${phone}. This usually takes under a minute — you can leave this screen.`,
      }
  }
}
