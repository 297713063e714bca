import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import type { CompanyInvite } from '@/core/api/records/company'
import { LegalLink } from '@/core/legal'
import { Button } from '@/core/ui/Button'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { type } from '@/core/ui/theme'
import { PASSWORD_MIN, PERSON_NAME_LENGTH } from '@/rules'

import type { NewAccount } from './useJoining'

const [NAME_MIN, NAME_MAX] = PERSON_NAME_LENGTH
const PHONE_DIGITS = 9

type SignUpFormProps = {
  invite: CompanyInvite
  busy: boolean
  onSend: (account: NewAccount) => void
}

/** For whoever is new to ZUVO: the link has confirmed their address, so no code is needed. */
export function SignUpForm({ invite, busy, onSend }: SignUpFormProps) {
  const [name, setName] = useState(invite.name ?? '')
  const [phone, setPhone] = useState('')
  const [password, setPassword] = useState('')
  const isReady =
    name.trim().length >= NAME_MIN &&
    phone.replace(/\D/g, '').length >= PHONE_DIGITS &&
    password.length >= PASSWORD_MIN

  return (
    <Fields>
      <Field label="Email" value={invite.email} editable={false} />
      <Field
        label="Full name"
        value={name}
        onChangeText={setName}
        maxLength={NAME_MAX}
        autoComplete="name"
      />
      <Field
        label="Phone number (M-Pesa)"
        placeholder="0712 345 678"
        value={phone}
        onChangeText={setPhone}
        keyboardType="phone-pad"
        autoComplete="tel"
      />
      <Field
        label="Password"
        placeholder={`At least ${PASSWORD_MIN} characters`}
        value={password}
        onChangeText={setPassword}
        secureTextEntry
        autoCapitalize="none"
        autoComplete="new-password"
      />
      <Button
        title={`Create account & join ${invite.company}`}
        loading={busy}
        disabled={!isReady}
        onPress={() => onSend({ phone, full_name: name.trim(), password })}
      />
      <Text style={styles.note}>
        Your work email is confirmed by this link — no code needed. Continuing accepts ZUVO’s{' '}
        <LegalLink page="terms">Terms</LegalLink> and{' '}
        <LegalLink page="privacy">Privacy Policy</LegalLink>.
      </Text>
    </Fields>
  )
}

const styles = StyleSheet.create({
  note: { ...type.caption, textAlign: 'center' },
})
