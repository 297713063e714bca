import type { CancellationPreview } from '@/core/api/records/booking'
import { gainsOf, refundedCents, refundPromise } from '@/entities/payment/refundTo'
import {
  LATE_CANCELLATION_HOURS,
  OWNER_CANCELLATION_REVIEW_COUNT,
  OWNER_CANCELLATION_REVIEW_WINDOW_DAYS,
  SCORE_EVENTS,
  formatKes,
} from '@/rules'

/** What the question before cancelling tells either side. */
export function termsText(preview: CancellationPreview, isRenter: boolean): string {
  if (!preview.paid) return 'Nothing has been paid — the slot is simply released.'
  if (!isRenter) {
    const isRentersOwn = preview.refundTo?.every(({ to }) => to === 'wallet') ?? true
    const who = isRentersOwn ? 'The renter' : 'Whoever paid'
    return `${who} gets a full refund of ${formatKes(preview.renterRefundCents)}. Owner cancellations lower your owner score, and ${OWNER_CANCELLATION_REVIEW_COUNT} in ${OWNER_CANCELLATION_REVIEW_WINDOW_DAYS} days triggers an account review.`
  }
  const { playersGetBackCents = 0 } = preview
  const deposit = preview.depositCents ? ' + your deposit' : ''
  return [
    `${refundPromise(preview.renterRefundCents, preview.refundTo)} (${preview.refundPercent}% of the rental${deposit}).`,
    preview.feesKeptCents
      ? ` The ${formatKes(preview.feesKeptCents)} platform and protection fees are not refunded.`
      : '',
    preview.lateCancellation
      ? ` Cancelling within ${LATE_CANCELLATION_HOURS} hours also lowers your ZUVO Score by ${-SCORE_EVENTS.cancellationUnder24h.points}.`
      : '',
    playersGetBackCents
      ? ` The ${formatKes(playersGetBackCents)} that players paid you for their places goes back to them from your ZUVO wallet.`
      : '',
    `\n\n${preview.summary}`,
  ].join('')
}

/** Said to the renter once it is done: by what the server has given back, where it says so. */
export function cancelledText(preview: CancellationPreview, refundedTo = preview.refundTo): string {
  const cents = refundedTo ? refundedCents(refundedTo) : preview.renterRefundCents
  const { paid, playersGetBackCents = 0 } = preview
  return [
    'Booking cancelled.',
    paid && cents > 0 && `${refundPromise(cents, refundedTo)}.`,
    playersGetBackCents > 0 && `The players get their ${formatKes(playersGetBackCents)} back.`,
  ]
    .filter(Boolean)
    .join(' ')
}

export const gainsOfCancelling = (preview: CancellationPreview) => [
  ...gainsOf({ ...preview, cents: preview.renterRefundCents }),
  -Number(preview.lateCancellation),
  -(preview.playersGetBackCents ?? 0),
]
