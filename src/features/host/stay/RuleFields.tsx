import { StyleSheet, Text, View } from 'react-native'

import { timeOfDay } from '@/core/format/dates'
import { Chip } from '@/core/ui/Chip'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { StepperRow } from '@/core/ui/Stepper'
import { space, type } from '@/core/ui/theme'
import {
  BAND_LABEL,
  type ScoreBand,
  STAY_CHECK_IN_RANGE,
  STAY_CHECK_OUT_RANGE,
  STAY_MAX_NIGHTS,
  STAY_NEW_GUEST_MAX_GUESTS,
  STAY_NEW_GUEST_MAX_NIGHTS,
  STAY_NEXT_DAY_CUTOFF,
  STAY_SAFETY_ITEMS,
  STAY_SAFETY_LABEL,
  STAY_SAME_DAY_SCORE,
  STAY_SAME_DAY_UNTIL,
  clockOf,
} from '@/rules'

import { FormPart, type StayPartProps } from './FormPart'
import { longestStay } from './stayForm'

const hoursIn = ([from, to]: readonly [number, number]) =>
  Array.from({ length: (to - from) / 60 + 1 }, (_, hour) => from + hour * 60)

/** When guests come and go, and for how long. */
export const Nights = ({ form, change }: StayPartProps) => (
  <FormPart title="Times & nights">
    <Choices
      label="Check-in from"
      values={hoursIn(STAY_CHECK_IN_RANGE)}
      labelOf={clockOf}
      selected={form.checkInMin}
      onPick={(checkInMin) => change({ checkInMin })}
    />
    <Choices
      label="Check-out by"
      values={hoursIn(STAY_CHECK_OUT_RANGE)}
      labelOf={clockOf}
      selected={form.checkOutMin}
      onPick={(checkOutMin) => change({ checkOutMin })}
    />
    <StepperRow
      compact
      title="Minimum nights"
      value={form.minNights}
      max={STAY_MAX_NIGHTS}
      onChange={(least) =>
        change({ minNights: least, ...(form.maxNights < least && { maxNights: least }) })
      }
    />
    <StepperRow
      compact
      title="Maximum nights"
      value={longestStay(form)}
      min={form.minNights}
      max={STAY_MAX_NIGHTS}
      onChange={(maxNights) => change({ maxNights })}
    />
    <Choices
      label="Last-minute bookings"
      values={[false, true]}
      labelOf={(sameDay) =>
        sameDay
          ? `Same day, until ${timeOfDay(STAY_SAME_DAY_UNTIL)}`
          : `By ${timeOfDay(STAY_NEXT_DAY_CUTOFF)} the day before`
      }
      selected={form.sameDay}
      onPick={(sameDay) => change({ sameDay })}
      caption={
        form.sameDay
          ? `Guests with a ZUVO score of ${STAY_SAME_DAY_SCORE} or more can book for tonight until ${timeOfDay(STAY_SAME_DAY_UNTIL)} (every stay guest has a verified ID). You’ll get an urgent alert.`
          : `Guests arriving tomorrow book by ${timeOfDay(STAY_NEXT_DAY_CUTOFF)} today, so you have the afternoon to get the place ready.`
      }
    />
  </FormPart>
)

const BANDS: readonly (ScoreBand | null)[] = [null, 'developing', 'reliable', 'trusted']

export const WhoCanBook = ({ form, change }: StayPartProps) => (
  <FormPart title="Who can book">
    <Choices
      values={BANDS}
      labelOf={(band) => (band ? `${BAND_LABEL[band]} and above` : 'Any verified guest')}
      selected={form.minGuestBand}
      onPick={(minGuestBand) => change({ minGuestBand })}
      caption={`Every guest verifies their ID. First-time guests can book up to ${STAY_NEW_GUEST_MAX_NIGHTS} nights for up to ${STAY_NEW_GUEST_MAX_GUESTS} people.`}
    />
  </FormPart>
)

const RULES = [
  { key: 'parties', allowed: '✓ Parties OK', forbidden: 'No parties' },
  { key: 'pets', allowed: '✓ Pets OK', forbidden: 'No pets' },
  { key: 'smoking', allowed: '✓ Smoking OK', forbidden: 'No smoking' },
] as const

export const HouseRules = ({ form, change }: StayPartProps) => (
  <FormPart title="House rules">
    <View style={styles.chips}>
      {RULES.map(({ key, allowed, forbidden }) => (
        <Chip
          key={key}
          label={form[key] ? allowed : forbidden}
          selected={form[key]}
          onPress={() => change({ [key]: !form[key] })}
        />
      ))}
    </View>
    <Field
      label="Anything else"
      placeholder="e.g. Quiet after 10 pm; visitors until 9 pm"
      multiline
      maxLength={500}
      value={form.notes}
      onChangeText={(notes) => change({ notes })}
    />
  </FormPart>
)

export const Safety = ({ form: { safety }, change }: StayPartProps) => (
  <FormPart title="Safety">
    <Choices
      values={STAY_SAFETY_ITEMS}
      labelOf={(item) => STAY_SAFETY_LABEL[item]}
      selected={safety}
      onPick={(item) =>
        change({
          safety: safety.includes(item) ? safety.filter((one) => one !== item) : [...safety, item],
        })
      }
    />
    <Text style={type.caption}>Cameras inside the home aren’t allowed on ZUVO.</Text>
  </FormPart>
)

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
