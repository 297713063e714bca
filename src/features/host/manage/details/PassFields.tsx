import { readWholeNumber } from '@/core/format/money'
import { AmountField } from '@/core/ui/AmountField'
import { Field } from '@/core/ui/Field'
import { FieldRow } from '@/core/ui/FieldRow'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { MEMBERSHIP_DAYS } from '@/rules'

import { PriceField } from '../../PriceField'
import type { DetailPartProps } from './DetailPrices'

type CountFieldProps = {
  label: string
  placeholder?: string
  hint?: string
  value: string
  onChangeText: (text: string) => void
}

/** A number of things. Nothing typed is a choice, too. */
export const CountField = ({ value, ...field }: CountFieldProps) => (
  <Field
    {...field}
    value={value}
    keyboardType="number-pad"
    error={readWholeNumber(value) === undefined ? 'Enter a whole number.' : undefined}
  />
)

/** What gyms and pools sell beside hours: day passes, memberships and packs of visits. */
export const PassFields = ({ listing, details, change }: DetailPartProps) => (
  <Fields>
    <FieldRow longLabels>
      <AmountField
        label="Day pass, per person *"
        placeholder="—"
        value={details.dayPass}
        onChangeText={(dayPass) => change({ dayPass })}
      />
      <PriceField
        per="monthly"
        label="Monthly membership"
        placeholder="—"
        prices={details}
        change={change}
      />
    </FieldRow>
    <CountField
      label="Passes + members per day"
      placeholder={listing.capacity ? String(listing.capacity) : ''}
      value={details.dayPassLimit}
      onChangeText={(dayPassLimit) => change({ dayPassLimit })}
    />
    <Prose style={type.caption}>
      {`Day pass: come any time you’re open that day. Membership: ${MEMBERSHIP_DAYS} days from the day they choose, checking in once a day — leave it empty to not sell memberships. Passes and members count towards the daily limit, separately from hourly places.`}
    </Prose>
    <Heading>Visit pack (optional)</Heading>
    <FieldRow longLabels>
      <CountField
        label="Visits"
        placeholder="e.g. 10"
        value={details.packVisits}
        onChangeText={(packVisits) => change({ packVisits })}
      />
      <AmountField
        label="Pack price"
        placeholder="—"
        value={details.packPrice}
        onChangeText={(packPrice) => change({ packPrice })}
      />
      <CountField
        label="Use within (days)"
        placeholder="e.g. 60"
        value={details.packDays}
        onChangeText={(packDays) => change({ packDays })}
      />
    </FieldRow>
    <Prose style={type.caption}>
      e.g. 10 visits for KES 4,500, used within 60 days: one person, one visit a day, checked in at
      the door. Fill all three, or leave all empty to not sell a pack. You’re paid after the pack
      ends; unused visits aren’t refunded.
    </Prose>
  </Fields>
)
