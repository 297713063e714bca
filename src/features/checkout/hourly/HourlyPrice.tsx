import { StyleSheet, Text } from 'react-native'

import type { BookingQuote, QuoteLine } from '@/core/api/records/quote'
import { countOf, pctLabel } from '@/core/format/figures'
import { useT } from '@/core/i18n/language'
import { Row } from '@/core/ui/Row'
import { space, type } from '@/core/ui/theme'
import { placeNoun, type ListingCategory, formatKes } from '@/rules'

import { Breakdown, DepositBox, FeeRows, PriceCard } from '../PriceCard'

type HourlyPriceProps = { quote: BookingQuote; spots: number; category?: ListingCategory }

/** The price of some hours or days at a place. */
export function HourlyPrice({ quote, spots, category }: HourlyPriceProps) {
  const t = useT()
  const { feesTotalCents, baseCents, offer, priceLines = [] } = quote
  const amount = unitsText(quote, spots, category)
  const isPlain =
    priceLines.length <= 1 && !priceLines.some((line) => line.adjustBps || line.capped)
  return (
    <PriceCard
      quote={quote}
      amountCents={feesTotalCents}
      detail={`${amount} · ${t('incl. ZUVO & protection fees')}`}
      offerText="{offer} offer: −{amount} off the rental (from the owner)"
    >
      <Breakdown>
        <Row
          label={`Rental (${amount})`}
          value={formatKes(baseCents + (offer?.discountCents ?? 0))}
        />
        {isPlain
          ? null
          : priceLines.map((line, index) => (
              <Text key={index} style={styles.line}>
                {priceLineText(line, quote.units.kind)}
              </Text>
            ))}
        <FeeRows
          quote={quote}
          offerText="Offer ({pct}% off, from the owner)"
          extra={{ label: t('Surcharges'), cents: quote.surchargeCents ?? 0 }}
          totalCents={feesTotalCents}
          rounding={t(
            'What you pay is rounded up to the next KES 50; the difference is part of the platform fee.',
          )}
        />
      </Breakdown>
      <DepositBox
        depositCents={quote.depositCents}
        chargedCents={quote.totalChargedCents}
        charged={t('Charged now')}
        returned={t('Held, not spent — returned after a clean return.')}
      />
    </PriceCard>
  )
}

/** "2 hrs × 3 courts" */
function unitsText({ units }: BookingQuote, spots: number, category?: ListingCategory): string {
  const time = countOf(units.count, units.kind === 'days' ? 'day' : 'hr')
  if (spots === 1) return time
  const noun = category ? placeNoun(category, spots) : 'places'
  return `${time} × ${spots} ${noun}`
}

/** "1.5 hrs × KES 3,750 (+25% · Evening peak)" */
export function priceLineText(line: QuoteLine, units: BookingQuote['units']['kind']): string {
  const { minutes, rateCents, adjustBps, label, capped } = line
  const rate = formatKes(rateCents)
  const byTheDay = (line.unit ?? (units === 'days' ? 'day' : 'hour')) === 'day'
  const time = !byTheDay
    ? `${countOf(minutes / 60, 'hr')} × ${rate}`
    : capped
      ? `${minutes / 60} hrs → day price ${rate}`
      : `${countOf(Math.max(1, Math.ceil(minutes / 1440 - 1e-9)), 'day')} × ${rate}`
  if (!adjustBps) return time
  const change = pctLabel(adjustBps)
  return `${time} (${label ? `${change} · ${label}` : change})`
}

const styles = StyleSheet.create({ line: { ...type.caption, paddingLeft: space.md } })
