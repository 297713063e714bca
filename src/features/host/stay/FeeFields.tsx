import { Text } from 'react-native'

import { AmountField } from '@/core/ui/AmountField'
import { Field } from '@/core/ui/Field'
import { FieldRow } from '@/core/ui/FieldRow'
import { type } from '@/core/ui/theme'
import { MONTHLY_DISCOUNT_NIGHTS, WEEKLY_DISCOUNT_NIGHTS } from '@/rules'

import { FormPart, type StayPartProps } from './FormPart'
import { includedGuests } from './stayForm'

type PercentFieldProps = { label: string; value: string; onChangeText: (text: string) => void }

const PercentField = (field: PercentFieldProps) => (
  <Field {...field} placeholder="0" keyboardType="number-pad" maxLength={2} />
)

/** What comes on top of the price of a night, and what comes off for long stays. */
export function Fees({ form, change }: StayPartProps) {
  const included = includedGuests(form)
  return (
    <FormPart title="Fees & discounts">
      <AmountField
        label="Cleaning fee (KES)"
        placeholder="0"
        hint="Per stay, at most one night"
        value={form.cleaningFee}
        onChangeText={(cleaningFee) => change({ cleaningFee })}
      />
      <AmountField
        label="Extra guest (KES/night)"
        placeholder="0"
        hint={included < form.maxGuests ? `Above ${included} guests` : 'Price covers everyone'}
        value={form.extraGuestFee}
        onChangeText={(extraGuestFee) => change({ extraGuestFee })}
      />
      <FieldRow>
        <PercentField
          label={`${WEEKLY_DISCOUNT_NIGHTS}+ nights (% off)`}
          value={form.weeklyDiscount}
          onChangeText={(weeklyDiscount) => change({ weeklyDiscount })}
        />
        <PercentField
          label={`${MONTHLY_DISCOUNT_NIGHTS} nights (% off)`}
          value={form.monthlyDiscount}
          onChangeText={(monthlyDiscount) => change({ monthlyDiscount })}
        />
      </FieldRow>
      <Text style={type.caption}>
        Weekend and holiday prices: set them as price rules in Manage listing.
      </Text>
    </FormPart>
  )
}
