import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { amountText, readAmount } from '@/core/format'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { colors, space, type } from '@/core/ui/theme'
import { COMPANY_SPEND_KIND_LABEL, COMPANY_SPEND_KINDS, type CompanySpendKind } from '@/rules'

import type { PanelProps } from '../overview/panel'
import { DeleteCompany } from './DeleteCompany'

/** Names between commas. */
const namesIn = (text: string) =>
  text
    .split(',')
    .map((name) => name.trim())
    .filter(Boolean)

/** The company’s own rules for what its people spend. */
export function Settings({ company }: PanelProps) {
  const { id, allowedKinds = [] } = company
  const { change, busy, error } = useChange('company', id)
  const [isSaved, setSaved] = useState(false)
  const [perBooking, setPerBooking] = useState(amountText(company.defaultBookingLimitCents))
  const [perMonth, setPerMonth] = useState(amountText(company.defaultMonthlyLimitCents))
  const [approval, setApproval] = useState(amountText(company.approvalOverCents))
  const [centres, setCentres] = useState(company.costCentres.join(', '))
  const [email, setEmail] = useState(company.billingEmail ?? '')
  const [kinds, setKinds] = useState<readonly CompanySpendKind[]>(allowedKinds)
  const limits = [perBooking, perMonth, approval].map(readAmount)

  const toggle = (kind: CompanySpendKind) => {
    const next = kinds.includes(kind) ? kinds.filter((one) => one !== kind) : [...kinds, kind]
    setKinds(next.length === COMPANY_SPEND_KINDS.length ? [] : next)
  }
  const save = () => {
    setSaved(false)
    const [default_booking_limit_cents, default_monthly_limit_cents, approval_over_cents] = limits
    const body = {
      ...{ default_booking_limit_cents, default_monthly_limit_cents, approval_over_cents },
      cost_centres: namesIn(centres),
      billing_email: email.trim() || null,
      allowed_kinds: kinds,
    }
    void change(
      () => api('PATCH', at`/companies/${id}`, body),
      () => setSaved(true),
    )
  }

  return (
    <>
      <Card>
        <AmountField
          label="Default limit per booking (KES)"
          placeholder="No limit"
          hint="For people without their own limit."
          value={perBooking}
          onChangeText={setPerBooking}
        />
        <AmountField
          label="Default monthly limit per person (KES)"
          placeholder="No limit"
          value={perMonth}
          onChangeText={setPerMonth}
        />
        <AmountField
          label="Needs approval above (KES)"
          placeholder="Never"
          hint="Bookers' bookings above this wait for an admin or finance — the slot is held up to 2 hours."
          value={approval}
          onChangeText={setApproval}
        />
        <Field
          label="Cost centres"
          placeholder="e.g. Wellness, Sales events, Board"
          hint="Comma-separated. Once set, every company booking picks one; statements split by them."
          value={centres}
          onChangeText={setCentres}
        />
        <Field
          label="Billing email"
          placeholder="accounts@company.example"
          keyboardType="email-address"
          autoCapitalize="none"
          value={email}
          onChangeText={setEmail}
        />
        <Caption>WHAT STAFF CAN BOOK ON THE COMPANY</Caption>
        <View style={styles.kinds}>
          <Chip
            label="Everything on ZUVO"
            selected={kinds.length === 0}
            onPress={() => setKinds([])}
          />
          {COMPANY_SPEND_KINDS.map((kind) => (
            <Chip
              key={kind}
              label={COMPANY_SPEND_KIND_LABEL[kind]}
              selected={kinds.includes(kind)}
              onPress={() => toggle(kind)}
            />
          ))}
        </View>
        <Text style={[type.caption, styles.note]}>
          {kinds.length === 0
            ? 'Staff can put any space, service, ticket or pass on the company, within their limits.'
            : 'Only these can go on the company — anything else, staff pay themselves.'}
        </Text>
        <Button
          title="Save settings"
          loading={busy}
          disabled={limits.includes(undefined)}
          onPress={save}
        />
        {isSaved ? (
          <Text aria-live="polite" style={styles.saved}>
            Saved ✓
          </Text>
        ) : null}
        <ErrorText>{error}</ErrorText>
      </Card>
      <DeleteCompany company={company} />
    </>
  )
}

const styles = StyleSheet.create({
  kinds: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm, marginTop: space.sm },
  note: { marginVertical: space.md },
  saved: { ...type.label, color: colors.success, marginTop: space.sm },
})
