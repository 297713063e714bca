import type { ReactNode } from 'react'

import type { QuoteWithFees } from '@/core/api/records/quote'
import { Row } from '@/core/ui/Row'
import { formatKes } from '@/rules'

import { Breakdown, FeeRows, PriceCard } from '../PriceCard'

/** What the pass itself costs, before the owner's offer and without fees. */
export const beforeOffer = ({ baseCents, offer }: QuoteWithFees) =>
  baseCents + (offer?.discountCents ?? 0)

type PassPriceProps = {
  quote: QuoteWithFees
  /** What the price buys. */
  detail: string
  /** "day pass" */
  what: string
  /** The first line of the calculation, such as "2 × day pass KES 600". */
  line: string
  depositCents?: number
  /** What else is worth knowing before paying. */
  children?: ReactNode
}

/** What a day pass, membership or pack costs. */
export function PassPrice(props: PassPriceProps) {
  const { quote, detail, what, line, depositCents = 0, children } = props
  const { totalChargedCents } = quote
  return (
    <PriceCard
      quote={quote}
      amountCents={totalChargedCents}
      detail={detail}
      offerText={`{offer} offer: −{amount} off the ${what} (from the owner)`}
    >
      {children}
      <Breakdown>
        <Row label={line} value={formatKes(beforeOffer(quote))} />
        <FeeRows
          quote={quote}
          offerText="Offer ({pct}% off, from the owner)"
          extra={{ label: 'Refundable deposit', cents: depositCents }}
          totalCents={totalChargedCents}
        />
      </Breakdown>
    </PriceCard>
  )
}
