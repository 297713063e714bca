import { memo, type Dispatch, type SetStateAction } from 'react'
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import { formatDate, formatKes, formatTime } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Stepper } from '@/core/ui/Stepper'
import { colors, space, type } from '@/core/ui/theme'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { countsPeople, HOUR_MS, noticeLabel, placeNoun } from '@/rules'

import { HourChip } from './HourChip'
import { OccupancyStrip } from './OccupancyStrip'
import {
  chosenTime,
  dayOf,
  daysOnOffer,
  hourSlots,
  lengthFits,
  MAX_CAR_DAYS,
  problemWith,
  rentsByTheDay,
  startingAt,
  startRightNow,
  type Choice,
  type Problem,
  type Timetable,
} from './slots'

type PickerProps = {
  table: Timetable
  choice: Choice
  onChange: Dispatch<SetStateAction<Choice>>
  /** The device's time, as old as the last drawing of the screen. */
  now: number
}

/** Chooses how many places, the day, the start and the length. */
export function SlotPicker({ table, choice, onChange, now }: PickerProps) {
  const t = useT()
  const byTheDay = rentsByTheDay(table, choice)
  const time = chosenTime(table, choice, now)
  const problem = time && problemWith(table, time, choice, now)

  return (
    <View style={styles.picker}>
      {table.isShared ? (
        <HowMany
          table={table}
          spots={choice.spots}
          onChange={(spots) => onChange((before) => ({ ...before, spots }))}
        />
      ) : null}

      <Text accessibilityRole="header" style={type.h2}>
        {t(table.isCar ? 'Pick-up day' : 'Choose a time')}
      </Text>
      <DayStrip
        now={now}
        selected={dayOf(choice, now)}
        onPick={(day) => onChange((before) => ({ ...before, day, start: null }))}
      />

      {table.isCar && table.listing.pricePerHour ? (
        <View style={styles.chips}>
          {[true, false].map((days) => (
            <Chip
              key={String(days)}
              label={t(days ? 'By the day' : 'By the hour')}
              selected={choice.byTheDay === days}
              onPress={() =>
                onChange((before) => ({ ...before, byTheDay: days, length: 1, start: null }))
              }
            />
          ))}
        </View>
      ) : null}

      {byTheDay ? (
        <CarDays
          days={choice.length}
          onChange={(length) => onChange((before) => ({ ...before, length }))}
        />
      ) : (
        <>
          <Hours
            table={table}
            day={dayOf(choice, now)}
            spots={choice.spots}
            start={choice.start}
            onChange={onChange}
            now={now}
          />
          <Lengths table={table} choice={choice} onChange={onChange} now={now} />
        </>
      )}

      {time && !problem && table.isShared && !byTheDay ? (
        <OccupancyStrip table={table} time={time} spots={choice.spots} />
      ) : null}
      {problem ? <ErrorText>{t(problemText(table, problem))}</ErrorText> : null}
    </View>
  )
}

function problemText({ isCar, listing }: Timetable, problem: Problem): string {
  switch (problem.kind) {
    case 'closed':
      return isCar
        ? 'Closed for pick-up or return then — pick another day.'
        : 'That runs past closing time. Pick a shorter booking or another time.'
    case 'taken':
      return 'That time isn’t available. Pick another slot.'
    case 'too few': {
      const noun = placeNoun(listing.category, problem.free)
      return `Only ${problem.free} ${noun} left then. Pick fewer or another time.`
    }
  }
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
      <Text accessibilityRole="header" style={type.h2}>
        {`How many ${placeNoun(category, 2)}?`}
      </Text>
      <Text style={type.bodyS}>{`${what} The hourly rate is per ${placeNoun(category, 1)}.`}</Text>
      <Stepper value={spots} max={maxSpots} onChange={onChange} />
    </View>
  )
}

type DayStripProps = { now: number; selected: number; onPick: (day: number) => void }

function DayStrip({ now, selected, onPick }: DayStripProps) {
  const t = useT()
  const nameOf = (day: number, index: number) =>
    index === 0 ? t('Today') : index === 1 ? t('Tomorrow') : formatDate(day + 12 * HOUR_MS)
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.bleed}
      contentContainerStyle={styles.days}
    >
      {daysOnOffer(now).map((day, index) => (
        <Chip
          key={day}
          label={nameOf(day, index)}
          selected={day === selected}
          onPress={() => onPick(day)}
        />
      ))}
    </ScrollView>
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

type HoursProps = Omit<PickerProps, 'choice'> & Pick<Choice, 'day' | 'spots' | 'start'>

// Takes the parts of the choice one by one: another start alone works out no hour anew.
function Hours({ table, day, spots, start: chosen, onChange, now }: HoursProps) {
  const t = useT()
  const slots = hourSlots(table, day, spots, now)
  const rightNow = startRightNow(table, day, spots, now)
  const pick = (start: number | 'now') =>
    onChange((before) => startingAt(table, before, start, now))

  return (
    <View style={styles.section}>
      {slots.length === 0 ? (
        <Text style={type.bodyS}>{t('Closed this day — pick another.')}</Text>
      ) : null}
      {rightNow !== null ? (
        <View style={styles.chips}>
          <Chip
            label={`⚡ ${t('Now')} · ${formatTime(rightNow)}`}
            accent={colors.forest}
            selected={chosen === 'now'}
            onPress={() => pick('now')}
          />
        </View>
      ) : null}
      <View style={styles.grid}>
        {slots.map((slot) => (
          <HourChip key={slot.start} slot={slot} selected={slot.start === chosen} onPick={pick} />
        ))}
      </View>
      {slots.length > 0 ? (
        <Text style={type.caption}>
          {table.noticeMin === 0
            ? t('Book now if it’s free')
            : t('Book at least {time} ahead', { time: noticeLabel(table.noticeMin) })}
        </Text>
      ) : null}
    </View>
  )
}

function Lengths({ table, choice, onChange, now }: PickerProps) {
  const t = useT()
  const { allIn } = useRenterPrice()
  const { listing, lengths } = table
  const { pricePerDay, pricePerHour } = listing
  const pick = (length: number) => onChange((before) => ({ ...before, length }))
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={type.h3}>
        {t('Duration')}
      </Text>
      <View style={styles.grid}>
        {lengths.map((hours) => (
          <LengthChip
            key={hours}
            hours={hours}
            selected={hours === choice.length}
            disabled={!lengthFits(table, choice, hours, now)}
            onPick={pick}
          />
        ))}
      </View>
      {pricePerDay ? (
        <Text style={type.caption}>
          {t(
            pricePerHour
              ? 'A day never costs more than {price} — book longer and the day price kicks in.'
              : '{price} for the day, however many hours you book.',
            { price: formatKes(allIn(pricePerDay, listing)) },
          )}
        </Text>
      ) : null}
    </View>
  )
}

type LengthChipProps = {
  hours: number
  selected: boolean
  disabled: boolean
  onPick: (hours: number) => void
}

// Remembered by hand, as the hours of the day are: most stay the same from tap to tap.
const LengthChip = memo(function LengthChip({ hours, onPick, ...chip }: LengthChipProps) {
  const t = useT()
  return (
    <View style={styles.quarter}>
      <Chip
        label={hours === 1 ? t('1 hr') : t('{n} hrs', { n: hours })}
        onPress={() => onPick(hours)}
        {...chip}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  picker: { gap: space.lg },
  section: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  // The strip scrolls from edge to edge of the screen.
  bleed: { marginHorizontal: -space.lg },
  days: { gap: space.sm, paddingHorizontal: space.lg },
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -space.xs },
  quarter: { width: '25%', padding: space.xs },
})
