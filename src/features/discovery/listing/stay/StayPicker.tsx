import { StyleSheet, Text, View } from 'react-native'

import { dayLabel } from '@/core/format/dates'
import { useAuth } from '@/core/session/AuthProvider'
import { DateRow } from '@/core/ui/DateRow'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { StepperRow } from '@/core/ui/Stepper'
import { space, type } from '@/core/ui/theme'
import { clockOf, type DateText } from '@/rules'

import type { Stay } from './nights'
import { minimumText } from './stayFacts'
import type { StayChoice } from './useStayChoice'

type StayPickerProps = {
  stay: Stay
  choice: StayChoice
  /** The date that is in sight while none is chosen. */
  opensAt?: DateText
}

/** Chooses the day of check-in, the nights and the guests. */
export function StayPicker({ stay, choice, opensAt }: StayPickerProps) {
  const { status } = useAuth()
  const { checkIn, checkOut } = choice
  const minimum = minimumText(stay)
  return (
    <View style={styles.picker}>
      <Heading size="h2">Check-in</Heading>
      <DateRow
        dates={choice.dates}
        today={choice.today}
        selected={checkIn}
        opensAt={opensAt}
        off={choice.taken}
        onPick={choice.pickCheckIn}
      />
      <View>
        <StepperRow
          title="Nights"
          value={choice.nights}
          min={choice.fewestNights}
          max={choice.mostNights}
          onChange={choice.pickNights}
        />
        {minimum ? <Text style={type.caption}>{minimum}</Text> : null}
      </View>
      {checkIn && checkOut ? (
        <Prose style={type.bodyS}>
          {`${dayLabel(checkIn)} ${clockOf(stay.checkInMin)} → ${dayLabel(checkOut)} ${clockOf(stay.checkOutMin)}`}
        </Prose>
      ) : null}
      <StepperRow
        title="Guests"
        value={choice.guests}
        max={stay.maxGuests}
        onChange={choice.pickGuests}
      />
      {status === 'signed_out' ? (
        <Text style={type.bodyS}>Sign in to see the price for your dates.</Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({ picker: { gap: space.md } })
