import { useState, type ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Quote, QuoteWithFees } from '@/core/api/records/quote'
import { percentOf } from '@/core/format/figures'
import { useT } from '@/core/i18n/language'
import { Card } from '@/core/ui/Card'
import { Divider } from '@/core/ui/Divider'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { offerName, saidOnce } from '@/entities/listing/offerName'
import { useShowBreakdown } from '@/entities/payment/appConfig'
import { BAND_LABEL, kes, TOTAL_ROUNDING_KES, formatKes } from '@/rules'

import { CreditNote } from './CreditNote'

/*
 * What all reviews say of a price. Each kind of booking has words of its own, so these are passed
 * in; what stands in braces is filled here.
 */

type PriceCardProps = {
  quote: Quote & { referralCreditCents?: number }
  /** The large figure. */
  amountCents: number
  /** What it buys: "2 hrs · incl. ZUVO & protection fees". */
  detail?: string
  /** What the owner takes off: "{offer} offer: −{amount} off the rental (from the owner)". */
  offerText?: `{offer}${string}{amount}${string}`
  /** Offers have other names where people sleep. */
  isStay?: boolean
  children?: ReactNode
}

/** What a booking costs, and what has made it cheaper. */
export function PriceCard(props: PriceCardProps) {
  const { quote, amountCents, detail, offerText, isStay, children } = props
  const t = useT()
  const { offer, referralCreditCents } = quote
  return (
    <Card style={styles.card}>
      <View>
        <Text style={type.caption}>{t('YOU PAY')}</Text>
        <Prose style={styles.amount}>{formatKes(amountCents)}</Prose>
        {detail ? <Prose style={type.bodyS}>{detail}</Prose> : null}
      </View>
      <CreditNote cents={referralCreditCents} />
      {offer && offerText ? (
        <Prose style={styles.offer}>
          {saidOnce(
            `🏷️ ${t(offerText, {
              offer: t(offerName(offer.kind, isStay)),
              amount: formatKes(offer.discountCents),
            })}`,
          )}
        </Prose>
      ) : null}
      {children}
    </Card>
  )
}

/** Opens and closes the lines that a price is made of, where the server lets them be shown. */
export function Breakdown({ children }: { children: ReactNode }) {
  const t = useT()
  const shown = useShowBreakdown()
  const [open, setOpen] = useState(false)
  if (!shown) return null
  return (
    <View>
      <Pressable
        role="button"
        aria-expanded={open}
        hitSlop={space.md}
        repeats
        onPress={() => setOpen(!open)}
        style={styles.toggle}
      >
        <Text style={styles.toggleText}>
          {open ? `${t('Hide')} ▴` : `${t('How this is calculated')} ▾`}
        </Text>
      </Pressable>
      {open ? <View style={styles.lines}>{children}</View> : null}
    </View>
  )
}

type FeeRowsProps = {
  quote: QuoteWithFees
  /** "Offer ({pct}% off, from the owner)" */
  offerText: `${string}{pct}${string}`
  /** What the place asks for besides: surcharges, the cleaning. */
  extra?: { label: string; cents: number }
  totalCents: number
  /** How the total is rounded. */
  rounding?: string
}

/** From the rental, whose lines stand above them, to what the renter pays. */
export function FeeRows({
  quote,
  offerText,
  extra,
  totalCents,
  rounding = `Rounded up to the next ${formatKes(kes(TOTAL_ROUNDING_KES))}; the difference is part of the platform fee.`,
}: FeeRowsProps) {
  const t = useT()
  const { offer, riskMultiplierHundredths: risk } = quote
  const times = risk === 100 ? '' : ` × ${(risk / 100).toFixed(2)}`
  const band = t('Your score band: {band}', { band: BAND_LABEL[quote.band] ?? quote.band })
  const why = t(
    'protection is higher for new or lower-score renters. It drops as you complete bookings.',
  )
  return (
    <>
      {offer ? (
        <Row
          label={t(offerText, { pct: offer.percent })}
          value={`− ${formatKes(offer.discountCents)}`}
        />
      ) : null}
      {extra && extra.cents > 0 ? (
        <Row label={extra.label} value={`+ ${formatKes(extra.cents)}`} />
      ) : null}
      <Row
        label={t('Platform fee ({pct} + rounding)', { pct: percentOf(quote.platformFeeBps) })}
        value={`+ ${formatKes(quote.platformFeeCents)}`}
      />
      <Row
        label={`${t('Protection')} (${percentOf(quote.protectionFeeBps)}${times})`}
        value={`+ ${formatKes(quote.protectionFeeCents)}`}
      />
      <Row strong label={t('You pay')} value={formatKes(totalCents)} />
      <Text style={type.caption}>{rounding}</Text>
      <Text style={type.caption}>{risk > 100 ? `${band} — ${why}` : band}</Text>
    </>
  )
}

/** Sets what isn't simply paid now apart from the rest of a price. */
export const Apart = ({ children }: { children: ReactNode }) => (
  <View style={styles.apart}>{children}</View>
)

type DepositBoxProps = {
  depositCents: number
  /** With the deposit. */
  chargedCents: number
  /** Who is charged, and when. */
  charged: string
  /** When it comes back. */
  returned: string
}

/** Money that is only held, apart from the price; nothing where there is none. */
export function DepositBox({ depositCents, chargedCents, charged, returned }: DepositBoxProps) {
  const t = useT()
  if (depositCents <= 0) return null
  return (
    <View>
      <Apart>
        <Row label={t('+ Refundable deposit')} value={formatKes(depositCents)} />
        <Text style={type.caption}>{returned}</Text>
      </Apart>
      <Divider />
      <Row strong label={charged} value={formatKes(chargedCents)} />
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  amount: { ...type.amount, fontVariant: ['tabular-nums'] },
  offer: { ...type.bodyS, color: colors.good },
  toggle: { alignSelf: 'flex-start' },
  toggleText: { ...type.label, fontFamily: font.semibold, color: colors.forestLight },
  lines: { marginTop: space.sm, gap: space.xs },
  apart: {
    paddingHorizontal: space.md,
    paddingBottom: space.md,
    paddingTop: space.xs,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.muted,
    borderRadius: radius.md,
  },
})
