import type { Dispatch, SetStateAction } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Choices } from '@/core/ui/Choices'
import { Heading } from '@/core/ui/Heading'
import { Stepper } from '@/core/ui/Stepper'
import { space, type } from '@/core/ui/theme'
import { countsPeople, placeNoun } from '@/rules'

import { DayStrip } from './DayStrip'
import { HourGrid } from './HourGrid'
import { LengthGrid } from './LengthGrid'
import { OccupancyStrip } from './OccupancyStrip'
import {
  chosenTime,
  dayOf,
  MAX_CAR_DAYS,
  problemWith,
  rentsByTheDay,
  type Choice,
  type Timetable,
} from './slots'

export type PickerProps = {
  table: Timetable
  choice: Choice
  onChange: Dispatch<SetStateAction<Choice>>
  /** The device's time, as old as the last drawing of the screen. */
  now: number
}

/** Chooses how many places, the day, the start and the length. */
export function SlotPicker({ table, choice, onChange, now }: PickerProps) {
  const t = useT()
  const { isCar, isShared, listing } = table
  const byTheDay = rentsByTheDay(table, choice)
  const day = dayOf(table, choice, now)
  const time = chosenTime(table, choice, now)

  return (
    <View style={styles.picker}>
      {isShared ? (
        <HowMany
          table={table}
          spots={choice.spots}
          onChange={(spots) => onChange((before) => ({ ...before, spots }))}
        />
      ) : null}

      <Heading size="h2">{t(isCar ? 'Pick-up day' : 'Choose a time')}</Heading>
      <DayStrip
        now={now}
        selected={day}
        onPick={(picked) => onChange((before) => ({ ...before, day: picked, start: null }))}
      />

      {isCar && listing.pricePerHour ? (
        <Choices
          values={[true, false]}
          labelOf={(days) => t(days ? 'By the day' : 'By the hour')}
          selected={choice.byTheDay}
          onPick={(days) =>
            onChange((before) => ({ ...before, day, byTheDay: days, length: 1, start: null }))
          }
        />
      ) : null}

      {byTheDay ? (
        <CarDays
          days={choice.length}
          onChange={(length) => onChange((before) => ({ ...before, day, length }))}
        />
      ) : (
        <>
          <HourGrid
            table={table}
            day={day}
            spots={choice.spots}
            start={choice.start}
            onChange={onChange}
            now={now}
          />
          <LengthGrid table={table} choice={choice} onChange={onChange} now={now} />
        </>
      )}

      {time && isShared && !byTheDay && !problemWith(table, time, choice, now) ? (
        <OccupancyStrip table={table} time={time} spots={choice.spots} />
      ) : null}
    </View>
  )
}

type HowManyProps = { table: Timetable; spots: number; onChange: (spots: number) => void }

function HowMany({ table, spots, onChange }: HowManyProps) {
  const { capacity, maxSpots, listing } = table
  const { category } = listing
  const all = `${capacity} ${placeNoun(category, capacity)}`
  const what = countsPeople(category)
    ? `${all} here, shared with other renters.`
    : `${all} here — book one or more.`
  return (
    <View style={styles.section}>
      <Heading size="h2">{`How many ${placeNoun(category, 2)}?`}</Heading>
      <Text style={type.bodyS}>{`${what} The hourly rate is per ${placeNoun(category, 1)}.`}</Text>
      <Stepper value={spots} max={maxSpots} onChange={onChange} />
    </View>
  )
}

function CarDays({ days, onChange }: { days: number; onChange: (days: number) => void }) {
  const t = useT()
  return (
    <View style={styles.section}>
      <Text style={type.body}>
        {days === 1
          ? t('Pick-up 9:00am · return by 9:00am the next day')
          : t('Pick-up 9:00am · return by 9:00am after {n} days', { n: days })}
      </Text>
      <Stepper
        value={days}
        label={days === 1 ? t('1 day') : t('{n} days', { n: days })}
        max={MAX_CAR_DAYS}
        onChange={onChange}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  picker: { gap: space.lg },
  section: { gap: space.sm },
})
