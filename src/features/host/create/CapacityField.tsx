import { Field } from '@/core/ui/Field'
import {
  AIRCRAFT_MAX_SEATS,
  capacityLabel,
  groupOf,
  isAlwaysShared,
  isSharedCategory,
  placeNoun,
} from '@/rules'

import { readCapacity, type Draft } from './draft'
import type { DraftPartProps } from './PriceFields'

type Words = { label: string; placeholder: string; hint?: string; error?: string }

/** How this kind is counted; null where there is only ever one. */
function wordsFor({ category }: Draft): Words | null {
  const group = groupOf(category)
  if (group === 'aircraft') {
    return {
      label: 'Passenger seats *',
      placeholder: 'e.g. 5',
      error: `Enter 1 to ${AIRCRAFT_MAX_SEATS}.`,
    }
  }
  if (group === 'services') {
    return {
      label: 'Chairs / staff',
      placeholder: '1',
      hint: 'How many customers you can serve at the same time. Your menu and prices come next.',
    }
  }
  if (!isSharedCategory(category)) return null
  if (isAlwaysShared(category)) {
    return {
      label: `${capacityLabel(category)} *`,
      placeholder: 'e.g. 20',
      hint: `How many can book the same hour. Each ${placeNoun(category, 1)} pays the hourly rate.`,
      error: 'Enter at least 2.',
    }
  }
  return {
    label: capacityLabel(category),
    placeholder: '1',
    hint: `Several identical ${placeNoun(category, 2)}? Enter how many — renters can book one or more at the same time. Leave empty if you have just one.`,
    error: 'Enter a number from 1.',
  }
}

export function CapacityField({ draft, change }: DraftPartProps) {
  const words = wordsFor(draft)
  if (!words) return null
  const isWrong = draft.capacity.trim() !== '' && readCapacity(draft) === undefined
  return (
    <Field
      {...words}
      error={isWrong ? words.error : undefined}
      keyboardType="number-pad"
      value={draft.capacity}
      onChangeText={(capacity) => change({ capacity })}
    />
  )
}
