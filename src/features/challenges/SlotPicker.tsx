import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Slot } from '@/core/api/records/challenge'
import { goneText } from '@/core/forms/chosenTime'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { Missing } from '@/core/ui/Missing'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { daysAhead, gameTimeAt, GameTimeChoices, useGameTime } from '@/entities/match/GameTime'
import { MAX_PROPOSED_SLOTS, MINUTE_MS, SLOT_MIN_LEAD_MS } from '@/rules'

import { slotLabel } from './looks'

const DAYS = daysAhead(21)
const LENGTHS = [60, 90, 120]

type SlotPickerProps = { slots: readonly Slot[]; onChange: (slots: Slot[]) => void }

/** The few times at which a team could play, for the others to pick one. */
export function SlotPicker({ slots, onChange }: SlotPickerProps) {
  const now = useNow(MINUTE_MS)
  const [time, setTime] = useGameTime(1)
  const [minutes, setMinutes] = useState(60)
  const start = gameTimeAt(time)
  const gone = start ? goneText(start, now, SLOT_MIN_LEAD_MS) : undefined

  const add = () => {
    if (!start) return
    const end = new Date(start.getTime() + minutes * MINUTE_MS)
    const slot = { start: start.toISOString(), end: end.toISOString() }
    if (slots.some((one) => one.start === slot.start)) return
    onChange([...slots, slot].sort((one, other) => (one.start < other.start ? -1 : 1)))
    setTime({ ...time, hour: null })
  }

  return (
    <View style={styles.picker}>
      {slots.map((slot, index) => (
        <View key={slot.start} style={styles.slot}>
          <Text style={styles.time}>{`Option ${index + 1}: ${slotLabel(slot)}`}</Text>
          <Pressable
            role="button"
            aria-label="Remove time"
            hitSlop={space.md}
            onPress={() => onChange(slots.filter((one) => one !== slot))}
          >
            <Text style={type.h3}>✕</Text>
          </Pressable>
        </View>
      ))}
      {slots.length >= MAX_PROPOSED_SLOTS ? (
        <Text style={type.caption}>
          {`Up to ${MAX_PROPOSED_SLOTS} options. Remove one to change it.`}
        </Text>
      ) : (
        <>
          <GameTimeChoices
            days={DAYS}
            value={time}
            onChange={setTime}
            after={now + SLOT_MIN_LEAD_MS}
          />
          <Choices
            values={LENGTHS}
            labelOf={(length) => (length === 60 ? '1 hr' : `${length / 60} hrs`)}
            selected={minutes}
            onPick={setMinutes}
          />
          <Missing>{gone}</Missing>
          <Button
            variant="secondary"
            title={`+ Add time option (${slots.length}/${MAX_PROPOSED_SLOTS})`}
            disabled={start === null || gone !== undefined}
            onPress={add}
          />
        </>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  picker: { gap: space.md },
  slot: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    borderRadius: radius.md,
    backgroundColor: colors.forestTint,
  },
  time: { ...type.title, flex: 1 },
})
