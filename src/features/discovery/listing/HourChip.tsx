import { memo } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { formatTime } from '@/core/format/dates'
import { pctLabel } from '@/core/format/figures'
import { useT } from '@/core/i18n/language'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

import type { HourSlot } from './slots'

type HourChipProps = {
  slot: HourSlot
  /** It is the person themselves who has this hour. */
  isOwn: boolean
  selected: boolean
  onPick: (start: number) => void
}

/** One hour of the day, with what is worth knowing of it. */
// Remembered by hand: of a whole day's hours only two change with a tap, and the rest must not
// keep a slow phone from showing it at once.
export const HourChip = memo(function HourChip({ slot, isOwn, selected, onPick }: HourChipProps) {
  const t = useT()
  const { start, free, isScarce, adjustBps, canStart } = slot
  const time = formatTime(start)
  const notes = [
    free === 0 ? t(isOwn ? 'YOURS' : 'FULL') : isScarce ? t('{n} left', { n: free }) : '',
    adjustBps === 0 ? '' : pctLabel(adjustBps),
  ].filter(Boolean)

  const accent = isScarce ? colors.warning : adjustBps < 0 ? colors.success : colors.border
  const look = !canStart ? styles.off : selected ? styles.selected : { borderColor: accent }
  const textColor = !canStart ? colors.muted : selected ? colors.white : colors.ink
  const noteColor =
    !canStart || selected
      ? textColor
      : isScarce
        ? NOTE_COLOR.scarce
        : adjustBps < 0
          ? NOTE_COLOR.cheaper
          : colors.muted

  return (
    <Pressable
      role="button"
      aria-label={[time, ...notes].join(' · ')}
      aria-selected={selected}
      disabled={!canStart}
      onPress={() => onPick(start)}
      style={({ pressed }) => [styles.cell, pressed && styles.pressed]}
    >
      <View
        style={[
          styles.chip,
          look,
          // Chosen, and gone since: still marked, or the message about it would puzzle.
          selected && { borderColor: colors.forest },
        ]}
      >
        <Text style={[styles.time, { color: textColor }]}>{time}</Text>
        {notes.length > 0 && (
          <Text numberOfLines={2} style={[styles.note, { color: noteColor }]}>
            {notes.join('\n')}
          </Text>
        )}
      </View>
    </Pressable>
  )
})

/** The accents, dark enough for small letters on white. */
const NOTE_COLOR = { scarce: colors.amber, cheaper: colors.good }

const styles = StyleSheet.create({
  // The gaps belong to the cells, so that no tap falls between two hours.
  cell: { width: '25%', padding: space.xs },
  chip: {
    flexGrow: 1,
    minHeight: 52,
    paddingHorizontal: 2,
    paddingVertical: space.xs,
    borderRadius: radius.md,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
  },
  off: { borderColor: colors.page, backgroundColor: colors.page },
  selected: { borderColor: colors.forest, backgroundColor: colors.forest },
  pressed: { opacity: 0.7 },
  time: { ...type.title, fontVariant: ['tabular-nums'] },
  note: { ...type.tiny, textAlign: 'center' },
})
