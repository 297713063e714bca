import { StyleSheet, Text, View } from 'react-native'

import { formatDate, formatTime } from '@/core/format/dates'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, tone, type } from '@/core/ui/theme'

import type { Cell, Selection, Unit } from './calendar'

type TimeGridProps = {
  cells: readonly Cell[]
  unit: Unit
  selection: Selection | null
  onPick: (cell: Cell) => void
}

/** The hours or days that a host can keep free. */
export const TimeGrid = ({ cells, unit, selection, onPick }: TimeGridProps) => (
  <Card style={styles.card}>
    <Heading>Block time</Heading>
    <Text style={type.caption}>
      {unit === 'hour'
        ? 'Tap a start hour, then an end hour. Booked hours can’t be blocked.'
        : `Tap the first and last ${unit} you can’t rent it out.`}{' '}
      Renters see blocked time as unavailable.
    </Text>
    <View style={styles.grid}>
      {cells.map((cell) => (
        <Slot
          key={cell.start}
          label={unit === 'hour' ? formatTime(cell.start) : formatDate(cell.start)}
          state={cell.state}
          selected={
            !!selection && cell.start >= selection.first.start && cell.end <= selection.last.end
          }
          wide={unit !== 'hour'}
          onPress={() => onPick(cell)}
        />
      ))}
    </View>
  </Card>
)

/** Lets "Sat, 2 Jan" break only behind its comma. */
const wholeDay = (label: string) => label.replace(/ (?=\S+$)/, '\u00a0')

type SlotProps = {
  label: string
  state: Cell['state']
  selected: boolean
  wide: boolean
  onPress: () => void
}

function Slot({ label, state, selected, wide, onPress }: SlotProps) {
  const isOff = state === 'past' || state === 'booked'
  const note = { booked: 'Booked', blocked: 'Blocked', past: '', free: '' }[state]
  return (
    <Pressable
      role="button"
      aria-label={`${label}, ${state}`}
      aria-selected={selected}
      disabled={isOff}
      repeats
      onPress={onPress}
      style={({ pressed }) => [styles.cell, wide && styles.wide, pressed && styles.pressed]}
    >
      <View style={[styles.slot, styles[state], selected && styles.selected]}>
        <Text
          style={[styles.label, state === 'booked' && styles.booking, selected && styles.chosen]}
        >
          {wholeDay(label)}
        </Text>
        {note ? (
          <Text
            style={[styles.note, state === 'booked' && styles.booking, selected && styles.chosen]}
          >
            {note}
          </Text>
        ) : null}
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -space.xs },
  // The gaps belong to the cells, so that no tap falls between two of them.
  cell: { width: '25%', padding: space.xs },
  wide: { width: '33.33%' },
  pressed: { opacity: 0.7 },
  slot: {
    flexGrow: 1,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  free: {},
  past: { opacity: 0.35 },
  booked: { borderColor: tone.green.tint, backgroundColor: tone.green.tint },
  blocked: { borderStyle: 'dashed', borderColor: colors.noStar, backgroundColor: tone.grey.tint },
  selected: { borderColor: colors.forest, backgroundColor: colors.forest },
  label: { ...type.label, textAlign: 'center', fontVariant: ['tabular-nums'] },
  note: type.tiny,
  booking: { color: tone.green.color },
  chosen: { color: colors.white },
})
