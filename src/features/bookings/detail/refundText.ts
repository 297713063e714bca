import type { CancellationPreview } from '@/core/api/records/booking'
import { formatKes } from '@/core/format'
import { refundPromise } from '@/entities/payment/refundTo'

/** What the question before cancelling tells either side. */
export function termsText(preview: CancellationPreview, isRenter: boolean): string {
  if (!preview.paid) return 'Nothing has been paid — the slot is simply released.'
  if (!isRenter) {
    const isRentersOwn = preview.refundTo?.every(({ to }) => to === 'wallet') ?? true
    const who = isRentersOwn ? 'The renter' : 'Whoever paid'
    return `${who} gets a full refund of ${formatKes(preview.renterRefundCents)}. Owner cancellations lower your owner score, and 3 in 90 days triggers an account review.`
  }
  const deposit = preview.depositCents ? ' + your deposit' : ''
  return [
    `${refundPromise(preview.renterRefundCents, preview.refundTo)} (${preview.refundPercent}% of the rental${deposit}).`,
    preview.feesKeptCents
      ? ` The ${formatKes(preview.feesKeptCents)} platform and protection fees are not refunded.`
      : '',
    preview.lateCancellation
      ? ' Cancelling within 24 hours also lowers your ZUVO Score by 10.'
      : '',
    `\n\n${preview.summary}`,
  ].join('')
}

/** Said once it is done. */
export const cancelledText = (preview: CancellationPreview, isRenter: boolean) =>
  isRenter && preview.paid && preview.renterRefundCents > 0
    ? `Booking cancelled. ${refundPromise(preview.renterRefundCents, preview.refundTo)}.`
    : 'Booking cancelled.'
