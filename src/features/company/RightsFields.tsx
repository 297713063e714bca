import { StyleSheet, Text } from 'react-native'

import { readAmount } from '@/core/format/money'
import { AmountField } from '@/core/ui/AmountField'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { FieldRow } from '@/core/ui/FieldRow'
import { Fields } from '@/core/ui/Fields'
import { colors, space, type } from '@/core/ui/theme'
import {
  COMPANY_ROLE_HINT,
  COMPANY_ROLE_LABEL,
  COMPANY_ROLES,
  type CompanyRole,
  DEPARTMENT_MAX,
} from '@/rules'

/** What somebody may do in a company and spend, as it is typed. */
export type Rights = {
  role: CompanyRole
  department: string
  perBooking: string
  perMonth: string
}

/** What the server is to have of it. Undefined while a limit can’t be read. */
export function rightsIn({ role, department, perBooking, perMonth }: Rights) {
  const [booking_limit_cents, monthly_limit_cents] = [perBooking, perMonth].map(readAmount)
  if (booking_limit_cents === undefined || monthly_limit_cents === undefined) return undefined
  return { role, department: department.trim() || null, booking_limit_cents, monthly_limit_cents }
}

type RightsFieldsProps = {
  rights: Rights
  onChange: (part: Partial<Rights>) => void
  departmentLabel: string
  /** What a limit is that nobody types. */
  noBookingLimit: string
  noMonthlyLimit: string
  /** There is a limit that holds for those without their own. */
  hasDefaults?: boolean
}

export const RightsFields = ({
  rights: { role, department, perBooking, perMonth },
  onChange,
  departmentLabel,
  noBookingLimit,
  noMonthlyLimit,
  hasDefaults = true,
}: RightsFieldsProps) => (
  <Fields>
    <Choices
      values={COMPANY_ROLES}
      labelOf={(one) => COMPANY_ROLE_LABEL[one]}
      selected={role}
      onPick={(picked) => onChange({ role: picked })}
      caption={COMPANY_ROLE_HINT[role]}
    />
    <Field
      label={departmentLabel}
      placeholder="e.g. Sales"
      maxLength={DEPARTMENT_MAX}
      value={department}
      onChangeText={(text) => onChange({ department: text })}
    />
    <FieldRow longLabels>
      <AmountField
        label="Per booking (KES)"
        placeholder={noBookingLimit}
        maxLength={7}
        style={styles.limit}
        value={perBooking}
        onChangeText={(text) => onChange({ perBooking: text })}
      />
      <AmountField
        label="Per month (KES)"
        placeholder={noMonthlyLimit}
        maxLength={8}
        style={styles.limit}
        value={perMonth}
        onChangeText={(text) => onChange({ perMonth: text })}
      />
    </FieldRow>
    {hasDefaults ? (
      <Text style={styles.defaults}>Leave a limit empty to use the company default.</Text>
    ) : null}
  </Fields>
)

const styles = StyleSheet.create({
  // So that “Company default” fits on a small phone.
  limit: { ...type.bodyS, color: colors.ink, paddingHorizontal: space.sm },
  defaults: { ...type.caption, marginTop: -space.sm },
})
