import {
  CANCELLATION_POLICIES,
  POLICY_LABEL,
  POLICY_SUMMARY,
  type CancellationPolicy,
} from '@/rules'

import { Choices } from './Choices'

type PolicyChoiceProps = {
  title?: string
  /** Those that this kind of thing can have. */
  policies?: readonly CancellationPolicy[]
  value: CancellationPolicy
  onChange: (policy: CancellationPolicy) => void
  /** Follows what the policy says. */
  note?: string
  color?: string
}

/** What people get back when they cancel. */
export const PolicyChoice = ({
  title = 'Cancellation policy',
  policies = CANCELLATION_POLICIES,
  value,
  onChange,
  note,
  color,
}: PolicyChoiceProps) => (
  <Choices
    label={title}
    values={policies}
    labelOf={(policy) => POLICY_LABEL[policy]}
    selected={value}
    onPick={onChange}
    color={color}
    caption={[POLICY_SUMMARY[value], note].filter(Boolean).join(' ')}
  />
)
