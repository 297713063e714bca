import { inHours } from '@/core/format/figures'
import { Field } from '@/core/ui/Field'
import { STAY_ACCESS_REVEAL_MS } from '@/rules'

import { FormPart, type StayPartProps } from './FormPart'

/** What only guests learn who are about to come. */
export const Arrival = ({ form, change }: StayPartProps) => (
  <FormPart
    title="Arrival 🔒"
    note={`Only a confirmed guest sees these, from ${inHours(STAY_ACCESS_REVEAL_MS)} before check-in.`}
  >
    <Field
      label="How to get in"
      placeholder="e.g. Lock box by the door, code 4417. Flat B3, second floor."
      multiline
      maxLength={1000}
      value={form.access}
      onChangeText={(access) => change({ access })}
    />
    <Field
      label="Who to call"
      placeholder="e.g. Mercy (caretaker)"
      maxLength={60}
      value={form.contactName}
      onChangeText={(contactName) => change({ contactName })}
    />
    <Field
      label="Their phone"
      placeholder="07…"
      keyboardType="phone-pad"
      hint="Empty = your number"
      value={form.contactPhone}
      onChangeText={(contactPhone) => change({ contactPhone })}
    />
    <Field
      label="Tourism registration no. (if you have one)"
      placeholder="Optional"
      maxLength={60}
      value={form.registrationNo}
      onChangeText={(registrationNo) => change({ registrationNo })}
    />
  </FormPart>
)
