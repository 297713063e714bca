import { StyleSheet, Text, View } from 'react-native'

import { pctLabel } from '@/core/format/figures'
import { Choices } from '@/core/ui/Choices'
import { DateRow } from '@/core/ui/DateRow'
import { Field } from '@/core/ui/Field'
import { colors, space, type } from '@/core/ui/theme'
import { addDays, DOW_LABEL, type DateText, type Weekday } from '@/rules'

import { WEEKDAYS } from './hoursForm'
import { TimeRange } from './TimeRange'
import type { NewPrice, PriceKind } from './useNewPrice'

const DAYS_AHEAD = 90
const ADJUSTMENTS = [-3000, -2000, -1000, 1000, 2500, 5000]
const SOME = 'Some hours'
const ALL_DAY = 'All day'

type PriceFormProps = {
  kind: PriceKind
  /** For whole nights: there are no hours to choose. */
  byNight: boolean
  newPrice: NewPrice
  today: DateText
}

/** On which days and at which hours a price is another one, and by how much. */
export function PriceForm({ kind, byNight, newPrice: { draft, edit }, today }: PriceFormProps) {
  return (
    <View style={styles.form}>
      {kind === 'weekly' ? <WeekdayChips draft={draft} edit={edit} /> : null}
      {kind === 'holiday' ? (
        <Text style={type.bodyS}>
          Applies automatically on every Kenyan public holiday — Madaraka, Mashujaa, Jamhuri,
          Christmas, Easter and the rest. A special-date price on the same day wins.
        </Text>
      ) : null}
      {kind === 'date' ? (
        <DateRow
          dates={Array.from({ length: DAYS_AHEAD }, (_, day) => addDays(today, day + 1))}
          today={today}
          selected={draft.date}
          onPick={(date) => edit({ date })}
        />
      ) : null}
      {byNight ? (
        <Text style={type.bodyS}>For the whole night that begins that day.</Text>
      ) : (
        <Hours draft={draft} edit={edit} />
      )}
      <Choices
        values={ADJUSTMENTS}
        labelOf={pctLabel}
        selected={draft.adjustBps}
        onPick={(adjustBps) => edit({ adjustBps })}
      />
      <Field
        label="Name (optional)"
        placeholder={
          kind === 'date' ? 'e.g. Mashujaa Day' : `e.g. Weekend ${byNight ? 'nights' : 'evenings'}`
        }
        maxLength={40}
        value={draft.name}
        onChangeText={(name) => edit({ name })}
      />
    </View>
  )
}

const Hours = ({ draft, edit }: Pick<NewPrice, 'draft' | 'edit'>) => (
  <>
    <Choices
      values={[SOME, ALL_DAY]}
      labelOf={(choice) => choice}
      selected={draft.allDay ? ALL_DAY : SOME}
      onPick={(choice) => edit({ allDay: choice === ALL_DAY })}
    />
    {draft.allDay ? null : (
      <TimeRange
        names={['From', 'To']}
        from={draft.from}
        to={draft.to}
        onFrom={(from) => edit({ from })}
        onTo={(to) => edit({ to })}
      />
    )}
  </>
)

function WeekdayChips({ draft: { days }, edit }: Pick<NewPrice, 'draft' | 'edit'>) {
  const toggle = (day: Weekday) =>
    edit({ days: WEEKDAYS.filter((other) => days.includes(other) !== (other === day)) })
  return (
    <Choices values={WEEKDAYS} labelOf={(day) => DOW_LABEL[day]} selected={days} onPick={toggle} />
  )
}

const styles = StyleSheet.create({
  form: {
    gap: space.md,
    // From edge to edge of its card, as its row of dates.
    marginHorizontal: -space.lg,
    padding: space.lg,
    backgroundColor: colors.page,
  },
})
