import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useKeptForm } from '@/core/forms/useKeptForm'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Missing } from '@/core/ui/Missing'
import { type } from '@/core/ui/theme'
import { ActionError } from '@/entities/person/ActionError'
import { COMPANY_NAME_MAX, COMPANY_NAME_MIN } from '@/rules'

import { NOTHING_TYPED, useOpenCompany, type CompanyForm } from './useOpenCompany'

/** Opens a company account, of which whoever does it is the admin. */
export function NewCompany() {
  const { partner = '' } = useLocalSearchParams<{ partner?: string }>()
  const [start] = useState<CompanyForm>({ ...NOTHING_TYPED, partnerCode: partner })
  const formName = `company ${start.partnerCode}` as const
  const [form, change] = useKeptForm(formName, start)
  const { open, busy, error, failure } = useOpenCompany(formName)
  const hasName = form.name.trim().length >= COMPANY_NAME_MIN
  const fieldOf = (field: keyof CompanyForm) => ({
    value: form[field],
    onChangeText: (text: string) => change({ [field]: text }),
  })
  const inCapitals = (field: keyof CompanyForm) => ({
    ...fieldOf(field),
    autoCapitalize: 'characters' as const,
    autoCorrect: false,
    onChangeText: (text: string) => change({ [field]: text.toUpperCase() }),
  })

  return (
    <BarPage>
      <BarContent locked={busy}>
        <Text style={type.body}>
          Receipts and statements are made out to these details. You’ll be the company’s admin.
        </Text>
        <Fields>
          <Field
            label="Company name *"
            placeholder="e.g. Baraka Tours Ltd"
            autoFocus
            maxLength={COMPANY_NAME_MAX}
            {...fieldOf('name')}
          />
          <Field
            label="KRA PIN"
            placeholder="e.g. P051234567X"
            hint="Needed for ZUVO to approve the account and on every receipt."
            maxLength={11}
            {...inCapitals('kraPin')}
          />
          <Field
            label="Billing email"
            placeholder="accounts@company.example"
            hint="Gets a copy of every receipt."
            keyboardType="email-address"
            autoCapitalize="none"
            autoCorrect={false}
            {...fieldOf('billingEmail')}
          />
          <Field
            label="Address"
            placeholder="e.g. 3rd floor, Mwanzi House, Nairobi"
            maxLength={200}
            {...fieldOf('address')}
          />
          <Field
            label="Partner code (optional)"
            placeholder="e.g. AMANI"
            hint="From your insurance broker, HR platform or benefits adviser, if they introduced you to ZUVO."
            maxLength={20}
            {...inCapitals('partnerCode')}
          />
        </Fields>
      </BarContent>
      <BottomBar>
        <ActionError error={error} failure={failure} />
        <Missing>{!hasName && 'Type the company’s name.'}</Missing>
        <Button
          title="Open company account"
          loading={busy}
          disabled={!hasName}
          onPress={() => open(form)}
        />
        <Text style={styles.note}>
          ZUVO checks the company before it can top up — usually within a day. You need a verified
          ID to open one.
        </Text>
      </BottomBar>
    </BarPage>
  )
}

const styles = StyleSheet.create({ note: { ...type.caption, textAlign: 'center' } })
