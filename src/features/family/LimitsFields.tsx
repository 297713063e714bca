import { AmountField } from '@/core/ui/AmountField'
import { Fields } from '@/core/ui/Fields'
import type { FamilyGroup } from '@/rules'

import { Captioned } from './Captioned'
import type { LimitsForm } from './limits'
import { groupLabel } from './words'

const LONGEST_AMOUNT = 7

type LimitsFieldsProps = {
  value: LimitsForm
  onChange: (changed: Partial<LimitsForm>) => void
  /** What can be picked. Somebody may have more already, which they keep. */
  allowed: readonly FamilyGroup[]
}

/** How much somebody may spend on the person, on what, and what happens beyond that. */
export function LimitsFields({ value, onChange: change, allowed }: LimitsFieldsProps) {
  const { groups } = value
  const toggle = (group: FamilyGroup) =>
    change({
      groups: groups.includes(group) ? groups.filter((one) => one !== group) : [...groups, group],
    })
  return (
    <Fields>
      <AmountField
        label="Monthly limit (KES)"
        placeholder="e.g. 3000 — empty = no limit"
        hint="Resets on the 1st. Refunds count back to the month the money was spent."
        maxLength={LONGEST_AMOUNT}
        value={value.monthly}
        onChangeText={(monthly) => change({ monthly })}
      />
      <AmountField
        label="Limit per booking (KES, optional)"
        placeholder="e.g. 1000"
        maxLength={LONGEST_AMOUNT}
        value={value.perBooking}
        onChangeText={(perBooking) => change({ perBooking })}
      />
      {allowed.length > 1 ? (
        <Captioned
          caption="WHAT THEY CAN BOOK ON YOU"
          values={allowed}
          labelOf={groupLabel}
          selected={groups}
          onPick={toggle}
        />
      ) : null}
      <Captioned
        caption="OVER THE LIMIT"
        values={['ask', 'refuse'] as const}
        labelOf={(choice) => (choice === 'ask' ? 'Ask me' : 'Not allowed')}
        selected={value.overLimit}
        onPick={(overLimit) => change({ overLimit })}
      />
    </Fields>
  )
}
