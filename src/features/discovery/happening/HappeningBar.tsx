/*
 * Draws a row of chips for the kinds of happenings, with a button for the filters and one that
 * swaps list and map, and below it the filter panel while that is open. It keeps neither the
 * choice nor the open state itself: both come in as props, and each press goes out through a
 * callback, so nothing changes on screen until the caller passes new props. The panel gets the
 * same props as the bar and reports through the same callbacks.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { track } from '@/core/analytics'
import type { HappeningFeed } from '@/core/api/records/happening'
import { Button } from '@/core/ui/Button'
import { Icon, type IconName } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { SubChip } from '@/core/ui/SubChip'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { useOpensAt } from '@/core/ui/useOpensAt'

import {
  DAY_WINDOWS,
  HAPPENING_KINDS,
  RADIUS_CHOICES_KM,
  USUAL,
  type HappeningChoice,
  type KindKey,
} from './choice'
import { freeWord } from './days'
import { countFor, placePart, windowLabel } from './words'

type HappeningBarProps = {
  choice: HappeningChoice
  /**
   * Gets only the fields that changed, such as `{ days }`, so the caller has to merge them into
   * the choice it holds.
   */
  onChange: (changes: Partial<HappeningChoice>) => void
  counts: HappeningFeed['counts']
  /** Without a place, nothing is near or far. */
  hasPlace: boolean
  open: boolean
  onOpen: (open: boolean) => void
  /** On a map: the free slots of today, which it can show over itself. */
  free?: { count: number; shown: boolean; onPress: () => void }
}

/** As wide as two digits, so that no chip moves when they come. */
const ROOM_FOR_COUNT = '\u2007\u2007'

/** What to look for, always in reach above the list or the map. */
export function HappeningBar(bar: HappeningBarProps) {
  const { choice, onChange, counts, hasPlace, open, onOpen, free } = bar
  // Only days and radius count as filters, the same two that Reset puts back. The kind and the
  // view show for themselves, and so don't darken the filter button.
  const isNarrowed = choice.days !== USUAL.days || choice.radius !== USUAL.radius
  // "Everything" stands at the start, where what is free today must stay in sight on a map.
  const { row, placeOf } = useOpensAt<KindKey | null>(choice.kind === 'all' ? null : choice.kind)
  // The button stands for the view it leads to, not for the one on screen: in the list it shows
  // the map.
  const other = choice.view === 'list' ? 'map' : 'list'
  return (
    <View style={styles.bar}>
      <View style={styles.row}>
        <ScrollView
          ref={row}
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.chips}
        >
          {/* Always there: coming with the slots, it would slip under a finger meant for the next. */}
          {free ? <FreeChip {...free} /> : null}
          {HAPPENING_KINDS.map(({ key, label }) => {
            // Without a count yet, two blank digits hold its room. A count of 0 is written out and
            // fades the chip, which can still be pressed; the chosen kind never fades.
            const count = countFor(counts, key)
            return (
              <View
                key={key}
                onLayout={placeOf(key)}
                style={count === 0 && key !== choice.kind && styles.nothing}
              >
                <SubChip
                  label={`${label} ${count ?? ROOM_FOR_COUNT}`}
                  selected={key === choice.kind}
                  onPress={() => {
                    track('happening_filter', { kind: key })
                    onChange({ kind: key })
                  }}
                />
              </View>
            )
          })}
        </ScrollView>
        <Tool
          icon="sliders"
          label={`Filters: ${windowLabel(choice)}${hasPlace ? placePart(choice, ', ') : ''}`}
          dark={open || isNarrowed}
          expanded={open}
          onPress={() => onOpen(!open)}
        />
        <Tool
          icon={other}
          label={other === 'map' ? 'Show on a map' : 'Show as a list'}
          onPress={() => {
            track('happening_filter', { view: other })
            onChange({ view: other })
          }}
        />
      </View>
      {open ? <FilterPanel {...bar} isNarrowed={isNarrowed} /> : null}
    </View>
  )
}

/**
 * At a count of 0 the chip fades and drops its number, but stays pressable; with 3 slots its label
 * ends in " · 3".
 */
function FreeChip({ count, shown, onPress }: NonNullable<HappeningBarProps['free']>) {
  const word = freeWord(useNow(60_000))
  return (
    <View style={count === 0 && styles.nothing}>
      <SubChip
        label={`⏱️ Free ${word}${count > 0 ? ` · ${count}` : ''}`}
        selected={shown}
        onPress={onPress}
      />
    </View>
  )
}

type ToolProps = {
  icon: IconName
  label: string
  dark?: boolean
  /**
   * Left out for the button that swaps the views, since it has nothing to unfold.
   */
  expanded?: boolean
  onPress: () => void
}

const Tool = ({ icon, label, dark = false, expanded, onPress }: ToolProps) => (
  <Pressable
    role="button"
    aria-label={label}
    aria-expanded={expanded}
    repeats
    onPress={onPress}
    style={({ pressed }) => [styles.tool, pressed && styles.pressed]}
  >
    <View style={[styles.face, dark && styles.dark]}>
      <Icon name={icon} size={20} color={dark ? colors.white : colors.ink} />
    </View>
  </Pressable>
)

/**
 * Each press applies at once, with no draft kept: Done only closes the panel, and Reset leaves it
 * open. Reset is disabled while days and radius are the usual ones.
 */
function FilterPanel({
  choice,
  onChange,
  hasPlace,
  onOpen,
  isNarrowed,
}: HappeningBarProps & { isNarrowed: boolean }) {
  // Without a place the distances are left out, but the radius in the choice stays as it is. A
  // radius of 0 stands for no limit and reads "Anywhere".
  return (
    <View style={styles.panel}>
      <Choices title="When">
        {DAY_WINDOWS.map(({ days, label }) => (
          <SubChip
            key={days}
            label={label}
            selected={days === choice.days}
            onPress={() => onChange({ days })}
          />
        ))}
      </Choices>
      {hasPlace ? (
        <Choices title="How far">
          {RADIUS_CHOICES_KM.map((radius) => (
            <SubChip
              key={radius}
              label={radius === 0 ? 'Anywhere' : `${radius} km`}
              selected={radius === choice.radius}
              onPress={() => onChange({ radius })}
            />
          ))}
        </Choices>
      ) : null}
      <View style={styles.buttons}>
        <Button
          title="Reset"
          variant="text"
          disabled={!isNarrowed}
          onPress={() => onChange({ days: USUAL.days, radius: USUAL.radius })}
        />
        <Button title="Done" variant="text" onPress={() => onOpen(false)} />
      </View>
    </View>
  )
}

/**
 * The group's spoken name keeps the title as written; the capitals are only for the eye.
 */
const Choices = ({ title, children }: { title: string; children: ReactNode }) => (
  <View role="radiogroup" aria-label={title}>
    <Text style={type.caption}>{title.toUpperCase()}</Text>
    <View style={styles.choices}>{children}</View>
  </View>
)

/**
 * The 36 wide face sits centred in a 44 wide target, which leaves 4 on each side that can be
 * pressed but never darken. Its corner radius is half its width, so a change of one needs the
 * other to keep it round.
 */
const styles = StyleSheet.create({
  bar: {
    backgroundColor: colors.white,
    borderBottomWidth: 1,
    borderBottomColor: colors.border,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 2, paddingRight: space.sm },
  chips: { gap: space.sm, paddingHorizontal: space.lg, paddingVertical: 4 },
  nothing: { opacity: 0.5 },
  tool: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  // Smaller than what a finger can hit, so that it keeps clear of the chips.
  face: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dark: { backgroundColor: colors.ink },
  pressed: { opacity: 0.7 },
  panel: { paddingHorizontal: space.lg, paddingTop: space.sm, gap: space.sm },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  buttons: { flexDirection: 'row', justifyContent: 'space-between' },
})
