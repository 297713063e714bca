import { StyleSheet, Text, View } from 'react-native'

import { formatDate } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { ChipRow } from '@/core/ui/ChipRow'
import { ErrorText } from '@/core/ui/ErrorText'
import { Live } from '@/core/ui/Live'
import { space, type } from '@/core/ui/theme'
import { eatDateOf, nightsBetween, type Interval } from '@/rules'

import { spanText, timeSelected, type Unit } from './calendar'
import { REASONS, type Blocking } from './useBlocking'

/** By the number of weeks after the first. */
const REPEATS = new Map([
  [0, 'Just this once'],
  [3, 'Weekly · 4 weeks'],
  [7, 'Weekly · 8 weeks'],
  [11, 'Weekly · 12 weeks'],
])

function timeText({ start, end }: Interval, unit: Unit): string {
  const [first, last] = [formatDate(start), formatDate(end)]
  switch (unit) {
    case 'hour':
      return `${first} · ${spanText({ start, end })}`
    case 'day':
      return spanText({ start, end })
    case 'night':
      return `${first} – ${last} · ${countOf(nightsBetween(eatDateOf(start), eatDateOf(end)), 'night')}`
  }
}

/** Why the chosen time is kept free, how often, and the button that does so. */
export function BlockForm({ blocking, unit }: { blocking: Blocking; unit: Unit }) {
  const { selection, clear, reason, setReason, weeks, setWeeks, block, busy, error } = blocking
  if (!selection) return null
  return (
    <BottomBar>
      <Live>
        <Text style={type.title}>{`Block ${timeText(timeSelected(selection), unit)}`}</Text>
      </Live>
      <ChipRow
        values={REASONS}
        labelOf={(value) => value}
        width={118}
        selected={reason}
        onPick={setReason}
      />
      <ChipRow
        values={[...REPEATS.keys()]}
        labelOf={(value) => REPEATS.get(value) ?? ''}
        width={142}
        selected={weeks}
        onPick={setWeeks}
      />
      <ErrorText>{error}</ErrorText>
      <View style={styles.buttons}>
        <Button
          title="Cancel"
          variant="secondary"
          disabled={busy}
          onPress={clear}
          style={styles.button}
        />
        <Button title="🚫 Block" loading={busy} onPress={block} style={styles.button} />
      </View>
    </BottomBar>
  )
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: space.sm },
  button: { flex: 1 },
})
