import { StyleSheet, Text, View } from 'react-native'

import { shortClock } from '@/core/format/dates'
import { Stepper } from '@/core/ui/Stepper'
import { space, type } from '@/core/ui/theme'

type TimeRangeProps = {
  /** What its two ends are called: "Mon: Opens", "Mon: Closes". */
  names: readonly [string, string]
  from: number
  to: number
  onFrom: (minutes: number) => void
  onTo: (minutes: number) => void
}

/** A part of the day, whose ends move by an hour and stay an hour apart. */
export const TimeRange = ({ names, from, to, onFrom, onTo }: TimeRangeProps) => (
  <View style={styles.range}>
    <End name={names[0]} value={from} min={0} max={to - 60} onChange={onFrom} />
    <View style={styles.end}>
      <Text style={type.bodyS}>to</Text>
      <End name={names[1]} value={to} min={from + 60} max={1440} onChange={onTo} />
    </View>
  </View>
)

type EndProps = {
  name: string
  value: number
  min: number
  max: number
  onChange: (minutes: number) => void
}

const End = ({ name, value, ...stepper }: EndProps) => (
  <View role="group" aria-label={`${name} ${shortClock(value)}`}>
    <Stepper
      compact
      value={value}
      label={shortClock(value)}
      step={60}
      less={`${name} earlier`}
      more={`${name} later`}
      {...stepper}
    />
  </View>
)

const styles = StyleSheet.create({
  range: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    rowGap: space.xs,
    // What a small phone has for it. On a large one, "to" would stand far from the first end.
    maxWidth: 304,
    // Both ends stand in one line on a small phone.
    marginHorizontal: -space.xs,
  },
  // With large letters it gets a line of its own.
  end: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
})
