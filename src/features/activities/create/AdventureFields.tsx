/*
 * Draws the parts of the form for an adventure or a class: what it is, when, prices, people and
 * details. No part keeps state; each shows the draft it is given and hands back just the fields
 * that changed. Words, types, levels and times are looked up by kind, so both kinds share the same
 * parts. Hints and errors are worked out from the draft on each render and don't hold back what is
 * typed.
 */
import { StyleSheet, View } from 'react-native'

import { DAY_SHORT, dayLabel } from '@/core/format/dates'
import { AmountField } from '@/core/ui/AmountField'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { activity, space } from '@/core/ui/theme'
import { typeIcon } from '@/entities/activity/looks'
import {
  activityTypeLabel,
  ADVENTURE_CUTOFF_HOURS,
  ADVENTURE_WEEKS_AHEAD,
  CLASS_MAX_CAPACITY,
  type DayFromSunday,
  durationLabel,
  levelLabel,
} from '@/rules'

import { STORY_MAX, TITLE_MAX } from '../texts'
import {
  dateProblem,
  isAboveMaximum,
  lengthsOf,
  repeat,
  type AdventureDraft,
  type Kind,
} from './adventureDraft'
import { FORM } from './formWords'
import { passHint, priceHint } from './priceHints'
import { readCount } from './reading'
import { DayChoice, TimeChoice } from './StartChoice'

/**
 * `change` gets only the fields that differ; whoever passes it has to keep the rest of the draft.
 */
type PartProps = {
  kind: Kind
  draft: AdventureDraft
  change: (part: Partial<AdventureDraft>) => void
}

/**
 * Types and levels are both listed and labelled by `kind`, so a value is shown with the words of
 * its own kind. Picking a type leaves the level as it is.
 */
export function What({ kind, draft, change }: PartProps) {
  const words = FORM[kind]
  const { color } = activity[kind]
  return (
    <>
      <Choices
        label={words.typeTitle}
        sideways
        values={words.types}
        labelOf={(type) => `${typeIcon(type)} ${activityTypeLabel(kind, type)}`}
        selected={draft.type}
        onPick={(type) => change({ type })}
        color={color}
      />
      <Fields>
        <Field
          label="Title"
          placeholder={words.titleExample}
          maxLength={TITLE_MAX}
          value={draft.title}
          onChangeText={(title) => change({ title })}
        />
        <Field
          label="Description"
          placeholder={words.descriptionExample}
          multiline
          maxLength={STORY_MAX}
          value={draft.description}
          onChangeText={(description) => change({ description })}
        />
      </Fields>
      <Choices
        label={words.levelTitle}
        values={words.levels}
        labelOf={(level) => levelLabel(kind, level)}
        selected={draft.difficulty}
        onPick={(difficulty) => change({ difficulty })}
        color={color}
      />
    </>
  )
}

/**
 * Offered for a one-off only; a weekly draft chooses from `WEEK` instead.
 */
const DAYS_AHEAD = [2, 3, 5, 7, 10, 14, 21, 30]
/**
 * Counted from Sunday as 0; the same numbers pick the label out of `DAY_SHORT` and are stored in
 * the draft.
 */
const WEEK: readonly DayFromSunday[] = [0, 1, 2, 3, 4, 5, 6]

/**
 * Puts the chosen start in words, shown with the time choice. Weekdays are named in the order they
 * have in the draft, so [4, 2] names day 4 first.
 */
function meaningOf({ weekly, weekdays, time, date }: AdventureDraft): string {
  if (!weekly) return `${dayLabel(date)} at ${time}`
  // No weekday chosen joins to an empty text, which the dots replace, so the sentence still reads
  // as unfinished.
  const days = weekdays.map((day) => DAY_SHORT[day]).join(', ') || '…'
  return `Every ${days} at ${time} — dates are added ${ADVENTURE_WEEKS_AHEAD} weeks ahead.`
}

/**
 * `now` is handed in for the check of the date, so this part doesn't read the clock itself.
 */
export function When({ kind, draft, change, now }: PartProps & { now: number }) {
  const { weekly, weekdays } = draft
  const { color } = activity[kind]
  // Takes out a day that is there and adds a missing one at the end: from [1, 3], flipping 3 gives
  // [1] and flipping 5 gives [1, 3, 5]. It builds a new array and leaves the draft's own
  // untouched. The last day can be taken out too, which leaves an empty list.
  const flip = (day: DayFromSunday) =>
    change({
      weekdays: weekdays.includes(day)
        ? weekdays.filter((other) => other !== day)
        : [...weekdays, day],
    })
  // Switching between one-off and weekly goes through `repeat` with the whole draft, not by
  // setting `weekly` alone. The lengths on offer depend on `weekly` as well, so they can change
  // with the switch.
  return (
    <>
      <View style={styles.when}>
        <Choices
          label="When"
          values={['One-off', 'Every week']}
          labelOf={(name) => name}
          selected={weekly ? 'Every week' : 'One-off'}
          onPick={(name) => change(repeat(name === 'Every week', draft))}
          color={color}
        />
        {weekly ? (
          <Choices
            values={WEEK}
            labelOf={(day) => DAY_SHORT[day]}
            selected={weekdays}
            onPick={flip}
            color={color}
          />
        ) : (
          <DayChoice
            days={DAYS_AHEAD}
            value={draft.date}
            onChange={(date) => change({ date })}
            color={color}
          />
        )}
        <TimeChoice
          times={FORM[kind].times}
          value={draft.time}
          onChange={(time) => change({ time })}
          color={color}
          meaning={meaningOf(draft)}
          problem={dateProblem(draft, now)}
        />
      </View>
      <Choices
        label="How long"
        values={lengthsOf(kind, weekly)}
        labelOf={durationLabel}
        selected={draft.minutes}
        onPick={(minutes) => change({ minutes })}
        color={color}
      />
    </>
  )
}

/**
 * Prices stay text as typed, and the hints are made from that text. A monthly pass is only offered
 * when the activity repeats.
 */
export const Prices = ({ draft, change }: PartProps) => (
  <Fields>
    <AmountField
      label="Price per person (KES)"
      placeholder="0 = free"
      maxLength={6}
      hint={priceHint(draft.price)}
      value={draft.price}
      onChangeText={(price) => change({ price })}
    />
    {draft.weekly ? (
      <AmountField
        label="Monthly pass (KES, optional)"
        placeholder="e.g. 1000"
        maxLength={6}
        hint={passHint(draft.pass)}
        value={draft.pass}
        onChangeText={(pass) => change({ pass })}
      />
    ) : null}
  </Fields>
)

export function People({ kind, draft, change }: PartProps) {
  // Read as a number just for the hint, which needs a count above zero: "6" brings up "If fewer
  // than 6 have joined", while "0" shows nothing.
  const minimum = readCount(draft.minimum)
  // This limit is for classes alone, and the limit itself is still allowed. For an adventure the
  // field stops at three digits.
  const isTooLarge = kind === 'class' && readCount(draft.capacity) > CLASS_MAX_CAPACITY
  // The error under the minimum depends on the whole draft, so lowering the maximum can bring it
  // up without the minimum being touched.
  return (
    <Fields>
      <Field
        label="Max people"
        keyboardType="number-pad"
        maxLength={3}
        error={isTooLarge ? `A class can take up to ${CLASS_MAX_CAPACITY}.` : undefined}
        value={draft.capacity}
        onChangeText={(capacity) => change({ capacity })}
      />
      <Field
        label="Minimum people (optional)"
        placeholder="e.g. 6"
        keyboardType="number-pad"
        maxLength={3}
        hint={
          minimum > 0
            ? `If fewer than ${minimum} have joined ${ADVENTURE_CUTOFF_HOURS} h before, the date is cancelled and everyone refunded.`
            : undefined
        }
        error={isAboveMaximum(draft) ? 'Can’t be more than max people.' : undefined}
        value={draft.minimum}
        onChangeText={(minimum) => change({ minimum })}
      />
    </Fields>
  )
}

/**
 * Distance and elevation are asked of adventures only. Distance gets a keyboard with a decimal
 * point, elevation one for whole numbers; all these fields are optional and held as text.
 */
export const Details = ({ kind, draft, change }: PartProps) => (
  <Fields>
    {kind === 'adventure' ? (
      <>
        <Field
          label="Distance (km, optional)"
          keyboardType="decimal-pad"
          maxLength={6}
          value={draft.distance}
          onChangeText={(distance) => change({ distance })}
        />
        <Field
          label="Elevation gain (m, optional)"
          keyboardType="number-pad"
          maxLength={5}
          value={draft.elevation}
          onChangeText={(elevation) => change({ elevation })}
        />
      </>
    ) : null}
    <Field
      label="What to bring (optional)"
      placeholder={FORM[kind].bringExample}
      maxLength={1000}
      value={draft.bring}
      onChangeText={(bring) => change({ bring })}
    />
    <Field
      label="What’s included (optional)"
      placeholder={FORM[kind].includesExample}
      maxLength={1000}
      value={draft.includes}
      onChangeText={(includes) => change({ includes })}
    />
    <Field
      label="Minimum age (optional)"
      keyboardType="number-pad"
      maxLength={2}
      value={draft.minAge}
      onChangeText={(minAge) => change({ minAge })}
    />
  </Fields>
)

const styles = StyleSheet.create({
  when: { gap: space.md },
})
