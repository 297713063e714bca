import type { CancellationPreview } from '@/core/api/records/booking'
import { formatKes } from '@/core/format'

type Share = NonNullable<CancellationPreview['refundTo']>[number]

/** "Mwamba Freight", "your ZUVO wallet" */
function nameOf({ to, name }: Share): string {
  switch (to) {
    case 'wallet':
      return 'your ZUVO wallet'
    case 'company':
      return name ?? 'your company'
    case 'family':
      return name ?? 'your family'
    case 'mpesa':
      return 'your sponsors’ M-Pesa'
    case 'teammates':
      return 'your teammates’ wallets'
  }
}

const listed = (texts: readonly string[]) =>
  [texts.slice(0, -1).join(', '), ...texts.slice(-1)].filter(Boolean).join(' and ')

/** "Refunds go to Mwamba Freight."; null where the server doesn't say, or nothing comes back. */
export const refundGoesTo = (refundTo: CancellationPreview['refundTo']) =>
  refundTo?.length ? `Refunds go to ${listed(refundTo.map(nameOf))}.` : null

/** "You get KES 500 back to your ZUVO wallet". Nobody is promised what another one paid. */
function refundPromise({ renterRefundCents, refundTo }: CancellationPreview): string {
  const toPayer = (share: Share) => `${formatKes(share.cents)} to ${nameOf(share)}`
  const [first, ...others] = refundTo ?? [{ to: 'wallet', cents: renterRefundCents }]
  if (!first) return `You get ${formatKes(renterRefundCents)} back`
  if (first.to === 'wallet' && others.length === 0) {
    return `You get ${formatKes(renterRefundCents)} back to your ZUVO wallet`
  }
  const goesBack = `${formatKes(first.cents)} goes back to ${nameOf(first)}`
  return listed([goesBack, ...others.map(toPayer)])
}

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
    `${refundPromise(preview)} (${preview.refundPercent}% of the rental${deposit}).`,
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
    ? `Booking cancelled. ${refundPromise(preview)}.`
    : 'Booking cancelled.'
