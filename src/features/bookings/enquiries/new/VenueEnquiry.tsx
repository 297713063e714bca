import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { serverNow } from '@/core/api/serverClock'
import { formatDate, formatTime, momentOf } from '@/core/format/dates'
import { inHours } from '@/core/format/figures'
import { readAmount } from '@/core/format/money'
import { goneText } from '@/core/forms/chosenTime'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { AmountField } from '@/core/ui/AmountField'
import { Chip } from '@/core/ui/Chip'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { FieldRow } from '@/core/ui/FieldRow'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import {
  addDays,
  ALCOHOL_SURCHARGE_PERCENT,
  CATERING_PLANS,
  type CateringPlan,
  eatDateOf,
  ENQUIRY_MIN_NOTICE_MS,
  ENQUIRY_RESPONSE_SLA_MS,
  ENQUIRY_TEXT_MAX,
  EVENT_TYPES,
  type EventType,
  HOUR_MS,
  LARGE_EVENT_GUESTS,
  LARGE_EVENT_SURCHARGE_CENTS,
  formatKes,
} from '@/rules'

import { SendButton } from './SendButton'
import { formFor, peopleIn, type Sending } from './useSendEnquiry'
import { WhenPicker } from './WhenPicker'

const EVENT: Record<EventType, string> = {
  wedding: '💍 Wedding',
  birthday: '🎂 Birthday',
  corporate: '💼 Corporate',
  conference: '🎤 Conference',
  graduation: '🎓 Graduation',
  church: '⛪ Church',
  party: '🎉 Party',
  other: 'Other',
}
const CATERING: Record<CateringPlan, string> = {
  in_house: 'Venue’s caterer',
  external: 'External caterer',
  none: 'No catering',
}
const LENGTHS = [2, 4, 6, 8, 10, 12]

const firstForm = () => ({
  eventType: 'wedding' as EventType,
  when: { date: addDays(eatDateOf(serverNow()), 7), hour: 15 },
  hours: 8,
  guests: '',
  catering: 'external' as CateringPlan,
  alcohol: false,
  budgetFrom: '',
  budgetTo: '',
  needs: '',
  message: '',
})
type Form = ReturnType<typeof firstForm>

const spanOf = ({ when, hours }: Form) => {
  const start = momentOf(when.date, when.hour)
  return { start, end: new Date(start.getTime() + hours * HOUR_MS) }
}

function bodyOf(form: Form) {
  const { start, end } = spanOf(form)
  return {
    event_type: form.eventType,
    start: start.toISOString(),
    end: end.toISOString(),
    guest_count: peopleIn(form.guests),
    catering_plan: form.catering,
    alcohol_planned: form.alcohol,
    budget_min_cents: readAmount(form.budgetFrom) || undefined,
    budget_max_cents: readAmount(form.budgetTo) || undefined,
    special_requirements: form.needs.trim() || undefined,
    message: form.message.trim() || undefined,
  }
}

/** Why it can't be sent yet, in the order of the form. */
function missingIn(form: Form, now: number): string | undefined {
  const gone = goneText(spanOf(form).start, now, ENQUIRY_MIN_NOTICE_MS)
  if (gone) return gone
  if (peopleIn(form.guests) < 1) return 'Say how many guests will come.'
  const budgets = [form.budgetFrom, form.budgetTo].map(readAmount)
  return budgets.includes(undefined) ? 'Check the budget.' : undefined
}

/** What a venue has to know about an event to name its price. */
export function VenueEnquiry({ listingId, sending }: { listingId: string; sending: Sending }) {
  const now = useNow(60_000)
  const [atFirst] = useState(firstForm)
  const [form, change] = useKeptForm(formFor(listingId), atFirst)

  const { start, end } = spanOf(form)
  const nextDay = formatDate(end) === formatDate(start) ? '' : ` (${formatDate(end)})`
  const guests = peopleIn(form.guests)

  return (
    <>
      <Choices
        label="Event"
        values={EVENT_TYPES}
        labelOf={(eventType) => EVENT[eventType]}
        selected={form.eventType}
        onPick={(eventType) => change({ eventType })}
      />
      <WhenPicker
        labels={{ date: 'Date', hour: 'Starts' }}
        when={form.when}
        onPick={(when) => change({ when })}
      />
      <Choices
        label="How long"
        values={LENGTHS}
        labelOf={(hours) => `${hours} hrs`}
        selected={form.hours}
        onPick={(hours) => change({ hours })}
      />
      <Prose style={type.bodyS}>
        {`${formatDate(start)} · ${formatTime(start)} – ${formatTime(end)}${nextDay}`}
      </Prose>
      <Field
        label="Guests"
        placeholder="e.g. 80"
        keyboardType="number-pad"
        maxLength={6}
        hint={
          guests > LARGE_EVENT_GUESTS
            ? `Events over ${LARGE_EVENT_GUESTS} guests add ${formatKes(LARGE_EVENT_SURCHARGE_CENTS)} to the booking.`
            : undefined
        }
        value={form.guests}
        onChangeText={(text) => change({ guests: text })}
      />
      <Choices
        label="Catering"
        values={CATERING_PLANS}
        labelOf={(plan) => CATERING[plan]}
        selected={form.catering}
        onPick={(catering) => change({ catering })}
      />
      <View style={styles.alcohol}>
        <Chip
          label="🍷 Alcohol will be served"
          selected={form.alcohol}
          onPress={() => change({ alcohol: !form.alcohol })}
        />
        <Text style={type.caption}>
          {`Alcohol adds ${ALCOHOL_SURCHARGE_PERCENT}% to the booking — and is only covered by insurance when declared.`}
        </Text>
      </View>
      <FieldRow>
        <AmountField
          label="Budget from (KES)"
          value={form.budgetFrom}
          onChangeText={(budgetFrom) => change({ budgetFrom })}
        />
        <AmountField
          label="to (KES)"
          value={form.budgetTo}
          onChangeText={(budgetTo) => change({ budgetTo })}
        />
      </FieldRow>
      <Field
        label="Special requirements (optional)"
        placeholder="e.g. Stage, generator back-up, parking for 30 cars"
        multiline
        maxLength={ENQUIRY_TEXT_MAX}
        value={form.needs}
        onChangeText={(needs) => change({ needs })}
      />
      <Field
        label="Message to the venue (optional)"
        multiline
        maxLength={ENQUIRY_TEXT_MAX}
        value={form.message}
        onChangeText={(message) => change({ message })}
      />
      <SendButton
        title="Send enquiry →"
        sending={sending}
        missing={missingIn(form, now)}
        onPress={() => sending.send(bodyOf(form))}
      >
        {`The venue replies with a quote within ${inHours(ENQUIRY_RESPONSE_SLA_MS)}. Nothing is charged until you accept.`}
      </SendButton>
    </>
  )
}

const styles = StyleSheet.create({
  alcohol: { alignItems: 'flex-start', gap: space.sm },
})
