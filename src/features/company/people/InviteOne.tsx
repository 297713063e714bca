import { useState } from 'react'

import { useAddOnce } from '@/core/actions/useAddOnce'
import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { showToast } from '@/core/ui/toast'
import { companyQuery } from '@/entities/company/queries'
import { isContact, isReachedBy } from '@/entities/person/contact'
import { formatKes } from '@/rules'

import type { PanelProps } from '../overview/panel'
import { RightsFields, rightsIn, type Rights } from '../RightsFields'

type Form = Rights & { contact: string }
const NOBODY: Form = { contact: '', role: 'booker', department: '', perBooking: '', perMonth: '' }

const limitText = (cents: number | null) => (cents === null ? 'No limit' : formatKes(cents))

/** Asks one person into the company, by their work mail or their number. */
export function InviteOne({ company }: PanelProps) {
  const { id, defaultBookingLimitCents, defaultMonthlyLimitCents } = company
  const { change, busy, error } = useChange('company', id)
  const addOnce = useAddOnce(companyQuery(id), ({ members }) => members)
  const [typed, setTyped] = useState(NOBODY)
  const set = (part: Partial<Form>) => setTyped((now) => ({ ...now, ...part }))

  const contact = typed.contact.trim()
  const isEmail = contact.includes('@')
  const rights = rightsIn(typed)

  const invite = () => {
    const given = Object.entries(rights ?? {}).filter(([, value]) => value !== null)
    const person = {
      ...(isEmail ? { email: contact } : { phone: contact }),
      ...Object.fromEntries(given),
    }
    void change(
      () =>
        addOnce({
          what: person,
          send: () => api('POST', at`/companies/${id}/members`, person),
          isIt: (member) => isReachedBy(contact, member),
        }),
      () => {
        // What has been typed since is for the next one, who is often invited as the same.
        setTyped((now) => (now === typed ? { ...NOBODY, role: now.role } : now))
        showToast(`Invited ${contact}`)
      },
    )
  }

  return (
    <Card>
      <Fields>
        <Heading>Invite someone</Heading>
        <Field
          label="Work email or phone"
          placeholder="ann@firm.example or 0712 345 678"
          hint={
            isEmail
              ? 'They get an email with a private join link — new to ZUVO, the link creates their account.'
              : 'They join with their own ZUVO account (or get a text to sign up).'
          }
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          value={typed.contact}
          onChangeText={(text) => set({ contact: text })}
        />
        <RightsFields
          rights={typed}
          onChange={set}
          departmentLabel="Department (optional)"
          noBookingLimit={limitText(defaultBookingLimitCents)}
          noMonthlyLimit={limitText(defaultMonthlyLimitCents)}
          hasDefaults={defaultBookingLimitCents !== null || defaultMonthlyLimitCents !== null}
        />
        <ErrorText>{error}</ErrorText>
        <Button
          title="Send invite"
          loading={busy}
          disabled={!isContact(contact) || !rights}
          onPress={invite}
        />
      </Fields>
    </Card>
  )
}
