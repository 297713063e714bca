import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { dateAndTime } from '@/core/format/dates'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { CancellationCard } from '@/entities/booking/CancellationCard'
import { cancellationQuery } from '@/entities/booking/queries'
import { refundGoesTo } from '@/entities/payment/refundTo'
import { POLICY_LABEL, refundSchedule, type CancellationPolicy, type RefundRow } from '@/rules'

const CLOCK_MS = 30_000

type RefundScheduleProps = { bookingId: string; policy: CancellationPolicy; start: string }

/** What comes back when the renter cancels, from now until the start. */
export function RefundSchedule({ bookingId, policy, start }: RefundScheduleProps) {
  const now = useNow(CLOCK_MS)
  const { data: terms } = useQuery(cancellationQuery(bookingId))
  // A newer server may have policies that only it can put into words.
  if (!Object.hasOwn(POLICY_LABEL, policy)) {
    return (
      <CancellationCard title="IF YOU CANCEL" terms={{ cancellationSummary: terms?.summary }} />
    )
  }
  const rows = refundSchedule(policy, new Date(start), now)
  if (!rows.some(({ current }) => current)) return null
  const goesTo = refundGoesTo(terms?.refundTo)
  return (
    <Card style={styles.card}>
      <Caption>{`IF YOU CANCEL · ${POLICY_LABEL[policy].toUpperCase()}`}</Caption>
      {rows.map((row, index) => (
        <View key={row.until} style={[styles.row, row.past && styles.past]}>
          <Text aria-hidden style={[styles.marker, row.current && styles.here]}>
            {row.current ? '●' : row.past ? '✓' : '○'}
          </Text>
          <View style={styles.words}>
            <Prose style={[type.body, row.current && styles.current, row.past && styles.struck]}>
              {periodText(row, index === rows.length - 1)}
            </Prose>
            <Text style={[type.bodyS, { color: refundColor(row) }]}>
              {`${refundText(row)}${row.current ? ' · you’re here now' : ''}`}
            </Text>
          </View>
        </View>
      ))}
      <Text style={type.caption}>
        {`${policy.startsWith('stay_') ? 'The cleaning fee is refunded too. ' : ''}ZUVO’s platform and protection fees aren’t refunded. A deposit always comes back.${goesTo ? ` ${goesTo}` : ''}`}
      </Text>
    </Card>
  )
}

function periodText({ from, until }: RefundRow, isLast: boolean): string {
  if (from === null) return `Before ${dateAndTime(until)}`
  return isLast ? `After ${dateAndTime(from)}` : `${dateAndTime(from)} – ${dateAndTime(until)}`
}

function refundText({ percent }: RefundRow): string {
  if (percent === 100) return 'full rental refund'
  return percent > 0 ? `${percent}% of the rental back` : 'no refund'
}

function refundColor({ percent }: RefundRow): string {
  if (percent === 100) return colors.good
  return percent > 0 ? colors.amber : colors.muted
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  row: { flexDirection: 'row', gap: space.sm },
  past: { opacity: 0.45 },
  marker: { ...type.body, width: 16, textAlign: 'center', color: colors.muted },
  here: { color: colors.good },
  words: { flex: 1 },
  current: { fontFamily: font.bold },
  struck: { textDecorationLine: 'line-through' },
})
