/*
 * Shows a company's spending rules as an editable form and sends them to the server in one PATCH,
 * with the panel for deleting the company below. The fields show the company's own values with the
 * unsaved edits laid over them, so local state holds the edits and not a copy of the company.
 * Saving reads the company again, lays the same edits over that fresh copy, and settles them once
 * the change has gone through. Amounts stay text while they are typed and become cents only for
 * the check on the button and for the request.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { CompanyAccount } from '@/core/api/records/company'
import { readAgain } from '@/core/cache/readAgain'
import { inHours } from '@/core/format/figures'
import { amountText, readAmount } from '@/core/format/money'
import { useChanges } from '@/core/forms/useChanges'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Live } from '@/core/ui/Live'
import { colors, space, type } from '@/core/ui/theme'
import { companyQuery } from '@/entities/company/queries'
import {
  COMPANY_REQUEST_HOLD_MS,
  COMPANY_SPEND_KIND_LABEL,
  COMPANY_SPEND_KINDS,
  type CompanySpendKind,
} from '@/rules'

import type { PanelProps } from '../overview/panel'
import { DeleteCompany } from './DeleteCompany'

/** The company’s own rules for what its people spend, as they are typed. */
type Rules = {
  perBooking: string
  perMonth: string
  approval: string
  centres: string
  email: string
  /**
   * Empty means that everything is allowed, not that nothing is.
   */
  kinds: readonly CompanySpendKind[]
}

/**
 * Fills the form from the company. A missing email or list of kinds becomes an empty value here;
 * bodyOf turns the empty email back into null on the way out.
 */
const rulesOf = (company: CompanyAccount): Rules => ({
  perBooking: amountText(company.defaultBookingLimitCents),
  perMonth: amountText(company.defaultMonthlyLimitCents),
  approval: amountText(company.approvalOverCents),
  centres: company.costCentres.join(', '),
  email: company.billingEmail ?? '',
  kinds: company.allowedKinds ?? [],
})

/** Names between commas. */
const namesIn = (text: string) =>
  text
    .split(',')
    .map((name) => name.trim())
    .filter(Boolean)

/**
 * Turns the typed rules into the request's fields. Cost centres are trimmed and blanks dropped, so
 * "Sales, , Board " goes out as Sales and Board, and an email of nothing but spaces goes as null.
 * The amounts must be readable by now, which the disabled button sees to.
 */
const bodyOf = (rules: Rules) => ({
  default_booking_limit_cents: readAmount(rules.perBooking),
  default_monthly_limit_cents: readAmount(rules.perMonth),
  approval_over_cents: readAmount(rules.approval),
  cost_centres: namesIn(rules.centres),
  billing_email: rules.email.trim() || null,
  allowed_kinds: rules.kinds,
})

export function Settings({ company }: PanelProps) {
  const { id } = company
  const client = useQueryClient()
  const { change, busy, error } = useChange('company', id)
  const [isSaved, setSaved] = useState(false)
  const { changes, change: edit, settle } = useChanges<Rules>()
  // The edits come last, so a typed field wins over the loaded one, while untouched fields follow
  // the company whenever it is loaded again.
  const { perBooking, perMonth, approval, centres, email, kinds } = {
    ...rulesOf(company),
    ...changes,
  }
  // Undefined marks text that can't be read as an amount. An emptied field must not count as such,
  // because having no limit is a valid choice that has to be savable.
  const isUnread = [perBooking, perMonth, approval].some((text) => readAmount(text) === undefined)

  // Adds the kind or takes it out, always in a new array. Taking out the only kind picked leaves
  // an empty list, which switches the company back to everything.
  const toggle = (kind: CompanySpendKind) => {
    const next = kinds.includes(kind) ? kinds.filter((one) => one !== kind) : [...kinds, kind]
    // A full list is stored as the empty one, since both allow the same. If there were three kinds
    // and two were picked, pressing the third would give [] and light up the chip for everything
    // instead of three single ones.
    edit({ kinds: next.length === COMPANY_SPEND_KINDS.length ? [] : next })
  }
  const save = () => {
    // Takes the last success message away at once, so it can't stand beside a new attempt or its
    // error.
    setSaved(false)
    // Nothing waits for this promise: busy, error and the second callback bring the outcome to the
    // screen.
    void change(
      async () => {
        // Another admin may have changed the rest.
        const now = await readAgain(client, companyQuery(id))
        // The request carries all the rules, so building it from the page's older copy would undo
        // what others have saved since. If the approval limit has become KES 800 on the server and
        // only the cost centres were edited here, the 800 comes from now and the centres from
        // changes. Where both people edited the same field, the later save wins.
        await api('PATCH', at`/companies/${id}`, bodyOf({ ...rulesOf(now), ...changes }))
      },
      () => {
        // This is the changes value from the render in which Save was pressed, thus the edits that
        // were sent and not what was typed while the request ran.
        settle(changes)
        setSaved(true)
      },
    )
  }

  return (
    <>
      <Card>
        <Fields>
          <AmountField
            label="Default limit per booking (KES)"
            placeholder="No limit"
            hint="For people without their own limit."
            value={perBooking}
            onChangeText={(text) => edit({ perBooking: text })}
          />
          <AmountField
            label="Default monthly limit per person (KES)"
            placeholder="No limit"
            value={perMonth}
            onChangeText={(text) => edit({ perMonth: text })}
          />
          <AmountField
            label="Needs approval above (KES)"
            placeholder="Never"
            hint={`Bookers' bookings above this wait for an admin or finance — the slot is held up to ${inHours(COMPANY_REQUEST_HOLD_MS)}.`}
            value={approval}
            onChangeText={(text) => edit({ approval: text })}
          />
          <Field
            label="Cost centres"
            placeholder="e.g. Wellness, Sales events, Board"
            hint="Comma-separated. Once set, every company booking picks one; statements split by them."
            value={centres}
            onChangeText={(text) => edit({ centres: text })}
          />
          <Field
            label="Billing email"
            placeholder="accounts@company.example"
            keyboardType="email-address"
            autoCapitalize="none"
            value={email}
            onChangeText={(text) => edit({ email: text })}
          />
          <View style={styles.staff}>
            <Caption>WHAT STAFF CAN BOOK ON THE COMPANY</Caption>
            <View style={styles.kinds}>
              <Chip
                label="Everything on ZUVO"
                selected={kinds.length === 0}
                onPress={() => edit({ kinds: [] })}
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
            <Text style={type.caption}>
              {kinds.length === 0
                ? 'Staff can put any space, service, ticket or pass on the company, within their limits.'
                : 'Only these can go on the company — anything else, staff pay themselves.'}
            </Text>
          </View>
          <Button title="Save settings" loading={busy} disabled={isUnread} onPress={save} />
          {isSaved ? (
            <Live>
              <Text style={styles.saved}>Saved ✓</Text>
            </Live>
          ) : null}
          <ErrorText>{error}</ErrorText>
        </Fields>
      </Card>
      <DeleteCompany company={company} />
    </>
  )
}

const styles = StyleSheet.create({
  kinds: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  staff: { gap: space.sm },
  saved: { ...type.label, color: colors.success },
})
