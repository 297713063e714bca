import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { serverNow } from '@/core/api/serverClock'
import { dayLabel, formatDate, formatTime } from '@/core/format/dates'
import { countOf, inHours } from '@/core/format/figures'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { AmountField } from '@/core/ui/AmountField'
import { ChipRow } from '@/core/ui/ChipRow'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import {
  addDays,
  CHARTER_MAX_TRIP_DAYS,
  CHARTER_TRIP_LABEL,
  CHARTER_TRIP_TYPES,
  type CharterTripType,
  eatDateOf,
  ENQUIRY_RESPONSE_SLA_MS,
  ENQUIRY_TEXT_MAX,
} from '@/rules'

import { HourRow, numbersFrom } from '../HourRow'
import { bodyOf, missingIn, timesOf, type Flight } from './flight'
import { SendButton } from './SendButton'
import { formFor, peopleIn, type Sending } from './useSendEnquiry'
import { HOURS, WhenPicker } from './WhenPicker'

const ICON: Record<CharterTripType, string> = {
  one_way: '➡️',
  return: '🔁',
  scenic: '🌄',
  other: '✈️',
}
const LENGTHS = [1, 2, 3, 4, 6, 8]
const DAYS_AWAY = numbersFrom(0, CHARTER_MAX_TRIP_DAYS - 1)

const firstFlight = (): Flight => ({
  trip: 'return',
  when: { date: addDays(eatDateOf(serverNow()), 7), hour: 8 },
  hours: 2,
  back: { daysAway: 0, hour: 17 },
  from: '',
  to: '',
  passengers: '',
  luggage: '',
  budget: '',
  message: '',
})

type CharterRequestProps = { listingId: string; seats: number; sending: Sending }

/** What an operator has to know about a flight to name its price. */
export function CharterRequest({ listingId, seats, sending }: CharterRequestProps) {
  const now = useNow(60_000)
  const [atFirst] = useState(firstFlight)
  const [flight, change] = useKeptForm(formFor(listingId), atFirst)
  const isScenic = flight.trip === 'scenic'
  return (
    <>
      <Prose style={type.caption}>{`With pilot · up to ${countOf(seats, 'passenger')}`}</Prose>
      <Choices
        label="Trip"
        values={CHARTER_TRIP_TYPES}
        labelOf={(trip) => `${ICON[trip]} ${CHARTER_TRIP_LABEL[trip]}`}
        selected={flight.trip}
        onPick={(trip) => change({ trip })}
      />
      <Fields>
        <Field
          label={isScenic ? 'Take off from' : 'From'}
          placeholder="e.g. Wilson Airport, Nairobi"
          maxLength={120}
          value={flight.from}
          onChangeText={(from) => change({ from })}
        />
        {isScenic ? null : (
          <Field
            label="To"
            placeholder="e.g. Keekorok airstrip, Maasai Mara"
            maxLength={120}
            value={flight.to}
            onChangeText={(to) => change({ to })}
          />
        )}
      </Fields>
      <WhenPicker
        labels={{ date: 'Departure date', hour: 'Departure time' }}
        when={flight.when}
        onPick={(when) => change({ when })}
      />
      <FlightEnd flight={flight} onChange={change} />
      <Field
        label="Passengers"
        placeholder={`1–${seats}`}
        keyboardType="number-pad"
        maxLength={4}
        hint={
          peopleIn(flight.passengers) > seats
            ? `This aircraft seats ${seats}.`
            : 'Everyone flying verifies their ID before the flight.'
        }
        value={flight.passengers}
        onChangeText={(passengers) => change({ passengers })}
      />
      <Field
        label="Luggage and anything else (optional)"
        placeholder="e.g. 4 soft bags, 15 kg each; a child seat"
        multiline
        maxLength={ENQUIRY_TEXT_MAX}
        value={flight.luggage}
        onChangeText={(luggage) => change({ luggage })}
      />
      <AmountField
        label="Budget up to (KES, optional)"
        value={flight.budget}
        onChangeText={(budget) => change({ budget })}
      />
      <Field
        label="Message to the operator (optional)"
        multiline
        maxLength={ENQUIRY_TEXT_MAX}
        value={flight.message}
        onChangeText={(message) => change({ message })}
      />
      <SendButton
        title="Request a quote →"
        sending={sending}
        missing={missingIn(flight, seats, now)}
        onPress={() => sending.send(bodyOf(flight))}
      >
        {`The operator replies with a quote (fuel, landing fees, waiting time) within ${inHours(ENQUIRY_RESPONSE_SLA_MS)}. Nothing is charged until you accept.`}
      </SendButton>
    </>
  )
}

type FlightEndProps = { flight: Flight; onChange: (changes: Partial<Flight>) => void }

/** When it flies back, or how long it takes. */
function FlightEnd({ flight, onChange }: FlightEndProps) {
  const { trip, when, hours, back } = flight
  const { start, end } = timesOf(flight)
  return (
    <View style={styles.end}>
      {trip === 'return' ? (
        <>
          <Text style={type.label}>Flying back</Text>
          <ChipRow
            values={DAYS_AWAY}
            labelOf={(days) => (days === 0 ? 'Same day' : dayLabel(addDays(when.date, days)))}
            width={112}
            selected={back.daysAway}
            onPick={(daysAway) => onChange({ back: { ...back, daysAway } })}
          />
          <HourRow
            hours={HOURS}
            selected={back.hour}
            onPick={(hour) => onChange({ back: { ...back, hour } })}
          />
        </>
      ) : (
        <Choices
          label={trip === 'scenic' ? 'How long in the air' : 'About how long'}
          values={LENGTHS}
          labelOf={(count) => countOf(count, 'hr')}
          selected={hours}
          onPick={(length) => onChange({ hours: length })}
        />
      )}
      {start < end ? (
        <Prose style={type.bodyS}>
          {`${formatDate(start)} ${formatTime(start)} → ${formatDate(end)} ${formatTime(end)}`}
        </Prose>
      ) : (
        <ErrorText>The flight back must be after departure.</ErrorText>
      )}
    </View>
  )
}

const styles = StyleSheet.create({ end: { gap: space.sm } })
