/*
 * Lays out the quote of a stay as a price card, with its nights, extra guests, discount and fees
 * in a breakdown and the deposit in a box of its own. The amounts come from the quote; what is
 * worked out here is the grouping of the nights, done by `nightGroups`, and the product of price
 * and count on their rows.
 */
import type { StayQuote } from '@/core/api/records/quote'
import { countOf } from '@/core/format/figures'
import { Row } from '@/core/ui/Row'
import { GROUP_RULES, MONTHLY_DISCOUNT_NIGHTS, formatKes } from '@/rules'

import { Breakdown, DepositBox, FeeRows, PriceCard } from '../PriceCard'

type StayPriceProps = {
  quote: StayQuote
  /** Who is charged. */
  charged: string
  /** Where the deposit comes back: "in your ZUVO wallet". */
  backWith: string
}

/** The price of some nights at a home. */
export function StayPrice({ quote, charged, backWith }: StayPriceProps) {
  // `feesTotalCents` is both the headline and the total under the fees, so the two agree.
  // `units.count` also names the discount: monthly from `MONTHLY_DISCOUNT_NIGHTS` nights on,
  // weekly below that.
  const { feesTotalCents, units, extraGuestsCents, discountCents } = quote
  return (
    <PriceCard
      quote={quote}
      amountCents={feesTotalCents}
      detail={`${countOf(units.count, 'night')} · incl. cleaning, ZUVO & protection fees`}
      offerText="{offer} offer: −{amount} off the nights (from the host)"
      isStay
    >
      <Breakdown>
        {nightGroups(quote.nightLines).map(({ count, cents, label }, index) => (
          <Row
            key={index}
            label={`${countOf(count, 'night')} × ${formatKes(cents)}${label ? ` · ${label}` : ''}`}
            value={formatKes(cents * count)}
          />
        ))}
        {extraGuestsCents ? (
          <Row label="Extra guests" value={`+ ${formatKes(extraGuestsCents)}`} />
        ) : null}
        {discountCents ? (
          <Row
            label={units.count >= MONTHLY_DISCOUNT_NIGHTS ? 'Monthly discount' : 'Weekly discount'}
            value={`− ${formatKes(discountCents)}`}
          />
        ) : null}
        <FeeRows
          quote={quote}
          offerText="Offer ({pct}% off, from the host)"
          extra={{ label: 'Cleaning fee', cents: quote.cleaningCents }}
          totalCents={feesTotalCents}
        />
      </Breakdown>
      <DepositBox
        depositCents={quote.depositCents ?? 0}
        chargedCents={quote.totalChargedCents}
        charged={charged}
        returned={`Held, not spent — back ${backWith} ${GROUP_RULES.stays.disputeWindowHours} h after check-out if there’s no damage claim.`}
      />
    </PriceCard>
  )
}

type NightLine = StayQuote['nightLines'][number]

/** Nights that follow each other at one price are one line. */
export function nightGroups(lines: readonly NightLine[]): (NightLine & { count: number })[] {
  // New objects, so that counting up leaves the lines of the quote as they were.
  const groups: (NightLine & { count: number })[] = []
  for (const { cents, label } of lines) {
    const last = groups.at(-1)
    // Compares with the last group only, which keeps the nights in order: prices of 50, 50, 70 and
    // 50 give 2 × 50, 1 × 70 and 1 × 50. Another label at the same price starts a new line too.
    // For the first night there is no last group, so it is pushed.
    if (last?.cents === cents && last.label === label) last.count += 1
    else groups.push({ cents, label, count: 1 })
  }
  return groups
}
