/*
 * Lists the transactions of a company's wallet on one card, each with its kind, date, notes and
 * signed amount. The rows keep the order in which they are given, so whoever passes them in has to
 * sort them. Labels and references are prepared by small helpers before a row is drawn.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { CompanyTransaction } from '@/core/api/records/company'
import { formatDate } from '@/core/format/dates'
import { joined, unbroken } from '@/core/format/lines'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { COMPANY_CHANNEL_LABEL, formatKes } from '@/rules'

/**
 * Keyed by any string, so a type may have no entry here; labelOf then shows the type as it came.
 */
const TYPE_LABEL: Readonly<Record<string, string>> = {
  topup: 'M-Pesa top-up',
  bank_transfer: 'Bank transfer',
  booking: 'Booking',
  invoice: 'Invoice payment',
  refund: 'Refund',
  deposit_refund: 'Deposit back',
  discount: 'Business discount',
  adjustment: 'Adjustment',
  withdrawal: 'Refunded to the company',
  sponsor_credit: 'Partner sponsorship',
}

/**
 * The channel is looked at first: whatever came by card is a "Card top-up", even with the type
 * topup, whose own label speaks of M-Pesa. A bank transfer is named after its channel if that has
 * a label, or else generally.
 */
function labelOf({ type: kind, channel }: CompanyTransaction): string {
  if (channel === 'card') return 'Card top-up'
  if (kind === 'bank_transfer' && channel) return COMPANY_CHANNEL_LABEL[channel] ?? TYPE_LABEL[kind]
  return TYPE_LABEL[kind] ?? kind
}

/** "ZUVO for Business, ZV-2026-0200298", of which the reference stays on one line. */
const withWholeRefs = (notes: string) =>
  notes.replaceAll(/\b[A-Z]{2,3}-[\dA-F-]+/g, (ref) => unbroken(ref))

/** What has moved in the wallet, the latest first. */
export const Movements = ({ transactions }: { transactions: readonly CompanyTransaction[] }) => (
  <Card style={styles.card}>
    <Caption>RECENT</Caption>
    {transactions.map((move) => {
      // Missing notes must not reach withWholeRefs, which calls a string method on them; the &&
      // further down sees to that.
      const { id, at, notes, amountCents } = move
      // The sign is written by hand, so formatKes gets the absolute amount: −150000 shows as a
      // minus and the formatted 150000. Zero counts as coming in.
      const isOut = amountCents < 0
      return (
        <View key={id} style={styles.line}>
          <View style={styles.texts}>
            <Text style={type.body}>{labelOf(move)}</Text>
            <Prose style={type.caption}>
              {joined(formatDate(at), notes && withWholeRefs(notes))}
            </Prose>
          </View>
          <Prose style={[type.label, { color: isOut ? colors.ink : colors.success }]}>
            {`${isOut ? '−' : '+'}${formatKes(Math.abs(amountCents))}`}
          </Prose>
        </View>
      )
    })}
  </Card>
)

const styles = StyleSheet.create({
  card: { gap: space.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
})
