/*
 * Asks for an emergency contact and for consent to the risks. The values belong to the caller:
 * each edit passes a whole new Safety object to onChange. The consent sentence is put together
 * from the activity's kind, difficulty, type and minimum age.
 */
import type { Adventure } from '@/core/api/records/activity'
import { Field } from '@/core/ui/Field'
import { TickRow } from '@/core/ui/TickRow'
import { levelLabel } from '@/rules'

import { isPhone, type Safety } from './safety'

/**
 * The phone error waits for this many characters, so nobody is corrected while typing "0712". A
 * shorter number still holds the button, through whatSafetyLacks.
 */
const WHOLE_NUMBER = 10

function waiverText({ kind, difficulty, typeLabel, minAge }: Adventure): string {
  const what = typeLabel.toLowerCase()
  // The article follows the first letter of the difficulty: a word like "easy" gets "an", others
  // get "a". The test looks for a small e only.
  const risk =
    kind === 'class'
      ? `I understand physical activities carry risks, I’m fit to take part in this ${levelLabel('class', difficulty).toLowerCase()} ${what} class`
      : `I understand outdoor activities carry risks, I’m fit for ${/^e/.test(difficulty) ? 'an' : 'a'} ${difficulty} ${what}`
  // A minimum age of 18 adds ", everyone in my group is 18+". With none, or 0, the sentence goes
  // on without it.
  const age = minAge ? `, everyone in my group is ${minAge}+` : ''
  return `${risk}${age}, and I’ll follow the host’s safety instructions.`
}

type SafetyFieldsProps = { a: Adventure; value: Safety; onChange: (value: Safety) => void }

/** Whom to call, and what the person takes on themselves. */
export function SafetyFields({ a, value, onChange }: SafetyFieldsProps) {
  // The handlers spread value before setting their own field; otherwise typing a phone number
  // would drop the name and the tick.
  const { name, phone, accepted } = value
  return (
    <>
      <Field
        label="Emergency contact name"
        placeholder="Someone not coming with you"
        maxLength={80}
        value={name}
        onChangeText={(typed) => onChange({ ...value, name: typed })}
      />
      <Field
        label="Their phone"
        placeholder="07XX XXX XXX"
        keyboardType="phone-pad"
        hint="Only the host sees this, and only to reach them in an emergency."
        error={
          phone.length >= WHOLE_NUMBER && !isPhone(phone)
            ? 'Enter a valid Kenyan mobile number.'
            : undefined
        }
        value={phone}
        onChangeText={(typed) => onChange({ ...value, phone: typed })}
      />
      <TickRow on={accepted} onChange={(on) => onChange({ ...value, accepted: on })}>
        {waiverText(a)}
      </TickRow>
    </>
  )
}
