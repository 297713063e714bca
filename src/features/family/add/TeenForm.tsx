import { useQueryClient } from '@tanstack/react-query'
import { useState, type ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'
import { firstNameOf } from '@/core/format/names'
import { useChanges } from '@/core/forms/useChanges'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { isWholeCode, OneTimeCodeField } from '@/core/ui/CodeField'
import { tell } from '@/core/ui/dialog'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { space, type } from '@/core/ui/theme'
import { Toggle } from '@/core/ui/Toggle'
import { OTP, PASSWORD_MIN, TEEN_CONSENT_TEXT } from '@/rules'

import { limitsBody, missingLimits, type LimitsForm } from '../limits'
import { LimitsFields } from '../LimitsFields'
import { familyQuery } from '../queries'
import { FormBar } from './FormBar'

type Child = { code: string; fullName: string; birth: string; password: string; consent: boolean }

const NOBODY: Child = { code: '', fullName: '', birth: '', password: '', consent: false }

const USUAL: LimitsForm = {
  monthly: '2000',
  perBooking: '1000',
  groups: ['sports'],
  overLimit: 'ask',
}

function missingOf({ code, fullName, birth, password, consent }: Child): string | null {
  if (!isWholeCode(code)) return 'Type the code from your child’s phone.'
  if (fullName.trim().length < 2) return 'Type their full name.'
  if (!/^\d{4}-\d\d-\d\d$/.test(birth.trim())) return 'Type their date of birth, like 2011-04-23.'
  if (password.length < PASSWORD_MIN) {
    return `Their password needs at least ${PASSWORD_MIN} characters.`
  }
  return consent ? null : 'Agree as their parent or guardian.'
}

type TeenFormProps = {
  phone: string
  /** The number as the server names it. */
  sentTo: string
  /** Stands above the form. */
  children: ReactNode
}

/** Who the child is, what they may spend, and the parent’s consent. */
export function TeenForm({ phone, sentTo, children }: TeenFormProps) {
  const client = useQueryClient()
  const [child, setChild] = useState(NOBODY)
  const { changes, change: setLimits } = useChanges<LimitsForm>()
  const limits = { ...USUAL, ...changes }
  const { change, busy, error } = useChange('family')
  const whenInFront = useWhenInFront()
  const sendOnce = useSendOnce()
  const missing = missingOf(child) ?? missingLimits(limits)
  const typed = (part: Partial<Child>) => setChild((before) => ({ ...before, ...part }))
  const fullName = child.fullName.trim()

  const open = () => {
    const account = {
      phone,
      code: child.code,
      full_name: fullName,
      date_of_birth: child.birth.trim(),
      password: child.password,
      consent: true,
      ...limitsBody(limits),
    }
    return change(
      () =>
        sendOnce({
          what: account,
          send: () => api('POST', '/family/teens', account),
          find: async () =>
            (await readAgain(client, familyQuery)).members.some(
              ({ kind, name }) => kind === 'teen' && name === fullName,
            ),
        }),
      () => {
        whenInFront(() => safeBack('/family'))
        void tell(
          'Account opened',
          `${firstNameOf(fullName)} can now sign in with their phone number and the password you set. They can change it in the app.`,
        )
      },
    )
  }

  return (
    <BarPage>
      <BarContent locked={busy}>
        {children}
        <Card>
          <Fields>
            <OneTimeCodeField
              label={`Code sent to ${sentTo}`}
              placeholder={`${OTP.length} digits`}
              hint="Ask your child to read it out."
              value={child.code}
              onChangeText={(code) => typed({ code })}
            />
            <Field
              label="Their full name"
              maxLength={80}
              value={child.fullName}
              onChangeText={(name) => typed({ fullName: name })}
            />
            <Field
              label="Date of birth (YYYY-MM-DD)"
              placeholder="2011-04-23"
              keyboardType="numbers-and-punctuation"
              maxLength={10}
              value={child.birth}
              onChangeText={(birth) => typed({ birth })}
            />
            <Field
              label="A first password for them"
              hint={`At least ${PASSWORD_MIN} characters. They sign in with their phone number and this, and can change it.`}
              secureTextEntry
              autoCapitalize="none"
              autoComplete="new-password"
              value={child.password}
              onChangeText={(password) => typed({ password })}
            />
          </Fields>
        </Card>
        <Card>
          <LimitsFields value={limits} onChange={setLimits} allowed={['sports']} />
        </Card>
        <Card style={styles.consent}>
          <View style={styles.words}>
            <Caption>YOUR CONSENT</Caption>
            <Text style={type.bodyS}>{TEEN_CONSENT_TEXT}</Text>
          </View>
          <Toggle
            label="I agree"
            value={child.consent}
            onChange={(consent) => typed({ consent })}
          />
        </Card>
      </BarContent>
      <FormBar title="Open the account" missing={missing} busy={busy} error={error} onSend={open} />
    </BarPage>
  )
}

const styles = StyleSheet.create({
  consent: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  words: { flex: 1, gap: space.xs },
})
