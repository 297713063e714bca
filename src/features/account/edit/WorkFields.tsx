import { useQuery } from '@tanstack/react-query'
import { Text } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { Caption } from '@/core/ui/Caption'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { type } from '@/core/ui/theme'
import { myCompaniesQuery } from '@/entities/company/queries'
import { JOB_TITLE_MAX } from '@/rules'

import { collapsed, type ProfileForm } from './profileForm'

/** Relatives of staff don't work there. */
const worksThere = ({ status, isDependant, company }: MyCompany) =>
  status === 'active' && !isDependant && company.status === 'active'

type WorkFieldsProps = {
  form: Pick<ProfileForm, 'companyId' | 'role'>
  onChange: (part: Partial<ProfileForm>) => void
}

/** Which company people are seen with, of those that have them. */
export function WorkFields({ form: { companyId, role }, onChange }: WorkFieldsProps) {
  const { data } = useQuery(myCompaniesQuery)
  if (!data) return null
  const companies = data.filter(worksThere).map(({ company }) => company)
  const nameOf = (id: string | null) => companies.find((company) => company.id === id)?.name
  return (
    <Fields>
      <Caption>WORK</Caption>
      {companies.length > 0 ? (
        <Choices
          values={[null, ...companies.map(({ id }) => id)]}
          labelOf={(id) => nameOf(id) ?? 'Don’t show'}
          selected={companyId}
          onPick={(id) => onChange({ companyId: id })}
          caption={
            companyId === null
              ? 'Off — your company isn’t shown on your profile. Pick it to show where you work.'
              : undefined
          }
        />
      ) : null}
      {companies.length > 0 && companyId !== null ? (
        <Field
          label="Your role"
          placeholder="e.g. Data analyst"
          maxLength={JOB_TITLE_MAX}
          hint={`Shown as “${collapsed(role) || 'Your role'} · ${nameOf(companyId) ?? ''} ✓”. It goes away if you leave the company.`}
          value={role}
          onChangeText={(text) => onChange({ role: text })}
        />
      ) : null}
      {companies.length === 0 ? (
        <Text style={type.caption}>
          When your employer adds you to their ZUVO for Business account, you can show where you
          work here.
        </Text>
      ) : null}
    </Fields>
  )
}
