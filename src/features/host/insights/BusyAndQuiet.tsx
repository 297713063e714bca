import { StyleSheet, Text, View } from 'react-native'

import type { ListingAnalytics } from '@/core/api/records/figures'
import { unbroken } from '@/core/format/lines'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { DOW_LABEL, NIGHT_PRICED_AT_MIN, slotInsights, slotLabel, type WeekSlot } from '@/rules'

import type { PricedBy } from '../manage/hours/hoursForm'
import { percent } from '../occupancy/share'
import { CHEAPER, nameOf, useOffPeak, type OffPeakResult } from './useOffPeak'

/** Where people sleep, the hours between two guests say nothing: the evening tells who stays. */
const nightsOf = (heatmap: ListingAnalytics['heatmap']) =>
  slotInsights(heatmap.filter(({ hour }) => hour * 60 >= NIGHT_PRICED_AT_MIN))

type BusyAndQuietProps = {
  data: ListingAnalytics
  /** What can have a price of its own there. */
  prices: PricedBy
}

/** When a place is full and when it is empty, which a lower price may change. */
export function BusyAndQuiet({ data, prices }: BusyAndQuietProps) {
  const { add, busy, results } = useOffPeak(data.listing.id)
  const byNight = prices === 'nights'
  const { peak, quiet } = byNight ? nightsOf(data.heatmap) : data.insights
  const textOf = (slot: WeekSlot) =>
    `${byNight ? `${DOW_LABEL[slot.dow]} night` : slotLabel(slot)} · ${unbroken(`${percent(slot.pct)} booked`)}`
  if (peak.length === 0 && quiet.length === 0) return null
  return (
    <Card style={styles.card}>
      {peak.length > 0 ? (
        <>
          <Caption>BUSIEST</Caption>
          {peak.map((slot) => (
            <Prose key={nameOf(slot)} style={type.label}>
              {`🔥 ${textOf(slot)}`}
            </Prose>
          ))}
          <Text style={type.caption}>Keep these times open — renters come back for them.</Text>
        </>
      ) : null}
      {quiet.length > 0 ? (
        <>
          <Caption>QUIETEST</Caption>
          {quiet.map((slot) => (
            <QuietRow
              key={nameOf(slot)}
              text={`💤 ${textOf(slot)}`}
              result={results[nameOf(slot)]}
              busy={busy}
              onAdd={prices ? () => void add(slot) : undefined}
            />
          ))}
          {prices ? (
            <Prose style={type.caption}>
              {`Tip: an off-peak price or sharing these times with your regulars can fill quiet ${prices}. Fine-tune in Manage → Hours & prices.`}
            </Prose>
          ) : null}
        </>
      ) : null}
    </Card>
  )
}

type QuietRowProps = {
  text: string
  result?: OffPeakResult
  busy: boolean
  /** Left out where no time has a price of its own. */
  onAdd?: () => void
}

const QuietRow = ({ text, result, busy, onAdd }: QuietRowProps) => (
  <View style={styles.row}>
    <Prose style={styles.slot}>{text}</Prose>
    {result ? (
      <Live style={result.state !== 'done' && styles.reason}>
        <Text style={[type.note, { color: result.state === 'done' ? colors.good : colors.error }]}>
          {result.text}
        </Text>
      </Live>
    ) : null}
    {onAdd && (!result || result.state === 'failed') ? (
      <Chip label={`Make ${CHEAPER}`} disabled={busy} onPress={onAdd} />
    ) : null}
  </View>
)

const styles = StyleSheet.create({
  card: { gap: space.sm },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: space.sm },
  slot: { ...type.label, flexGrow: 1, flexShrink: 1, flexBasis: 140 },
  // A whole sentence gets a line of its own.
  reason: { flexBasis: '100%' },
})
