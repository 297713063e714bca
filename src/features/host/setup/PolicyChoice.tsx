import { Choices } from '@/core/ui/Choices'
import {
  groupOf,
  policiesFor,
  POLICY_LABEL,
  POLICY_SUMMARY,
  type CancellationPolicy,
  type ListingCategory,
} from '@/rules'

type PolicyChoiceProps = {
  category: ListingCategory
  value: CancellationPolicy
  onChange: (policy: CancellationPolicy) => void
  /** Follows what the policy says. */
  note?: string
}

/** What renters get back when they cancel. */
export const PolicyChoice = ({ category, value, onChange, note }: PolicyChoiceProps) => (
  <Choices
    label="Cancellation policy"
    values={policiesFor(groupOf(category))}
    labelOf={(policy) => POLICY_LABEL[policy]}
    selected={value}
    onPick={onChange}
    caption={[POLICY_SUMMARY[value], note].filter(Boolean).join(' ')}
  />
)
