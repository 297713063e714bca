import type { RefundShare } from '@/core/api/records/payment'
import { possessive } from '@/core/format/names'
import { formatKes } from '@/rules'

/* Money goes back to whoever has paid, which needn't be the person who booked. */

/** "Mwamba Freight", "your ZUVO wallet" */
function nameOf({ to, name }: RefundShare): string {
  switch (to) {
    case 'wallet':
      return 'your ZUVO wallet'
    case 'company':
      return name ?? 'your company'
    case 'family':
      return name ?? 'your family'
    case 'mpesa':
      return 'the M-Pesa of those who chipped in'
    case 'teammates':
      return name ? `the wallet of ${possessive(name)} captain` : 'your teammates’ wallets'
    // A newer server may know other ways to pay.
    default:
      return name ?? 'whoever has paid'
  }
}

const listed = (texts: readonly string[]) =>
  [texts.slice(0, -1).join(', '), ...texts.slice(-1)].filter(Boolean).join(' and ')

/** "your ZUVO wallet and Mwamba Freight"; the wallet where the server doesn't say. */
export const refundedNames = (refundedTo: readonly RefundShare[] = []) =>
  listed(refundedTo.map(nameOf)) || 'your ZUVO wallet'

/** What has come back in all. */
export const refundedCents = (refundedTo: readonly RefundShare[] = []) =>
  refundedTo.reduce((sum, { cents }) => sum + cents, 0)

/** What cancelling gives back, as the figures of which none should fall before it is done. */
export const gainsOf = (terms: {
  paid: boolean
  cents: number
  refundTo?: readonly RefundShare[]
  feesKeptCents: number
}) => [
  // Money that has come since the question isn't what it was about.
  -Number(terms.paid),
  terms.cents,
  refundedCents(terms.refundTo?.filter(({ to }) => to === 'wallet')),
  -terms.feesKeptCents,
]

/** Of what has come back, for whoever booked. */
export const refundLabel = (refundedTo: readonly RefundShare[] = []) =>
  refundedTo.every(({ to }) => to === 'wallet')
    ? 'Refunded to wallet'
    : `Refunded to ${refundedNames(refundedTo)}`

/** "Refunds go to Mwamba Freight."; null where the server doesn't say, or nothing comes back. */
export const refundGoesTo = (refundTo: readonly RefundShare[] = []) =>
  refundTo.length > 0 ? `Refunds go to ${refundedNames(refundTo)}.` : null

/** "You get KES 500 back to your ZUVO wallet". Nobody is promised what another one paid. */
export function refundPromise(cents: number, refundTo?: readonly RefundShare[]): string {
  const toPayer = (share: RefundShare) => `${formatKes(share.cents)} to ${nameOf(share)}`
  const [first, ...others] = refundTo ?? [{ to: 'wallet', cents }]
  if (!first) return `You get ${formatKes(cents)} back`
  if (first.to === 'wallet' && others.length === 0) {
    return `You get ${formatKes(cents)} back to your ZUVO wallet`
  }
  const goesBack = `${formatKes(first.cents)} goes back to ${nameOf(first)}`
  return listed([goesBack, ...others.map(toPayer)])
}
