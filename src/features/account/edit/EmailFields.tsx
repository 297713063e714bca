import { StyleSheet, Text, View } from 'react-native'

import type { CurrentUser } from '@/core/api/records/user'
import { Field } from '@/core/ui/Field'
import { type } from '@/core/ui/theme'

import { newEmailIn, type ProfileForm } from './profileForm'

/** Nobody is told that their address is wrong while they have hardly begun it. */
const BEGUN = 5

type EmailFieldsProps = {
  me: CurrentUser
  form: ProfileForm
  password: string
  onEmail: (email: string) => void
  onPassword: (password: string) => void
}

/** Takes an address from those who have none, with their password. Others see theirs. */
export function EmailFields({ me, form, password, onEmail, onPassword }: EmailFieldsProps) {
  if (me.email) {
    return (
      <View style={styles.known}>
        <Text style={type.caption}>Email</Text>
        <Text style={type.body}>{me.email}</Text>
        <Text style={type.caption}>
          {me.email_verified ? '✓ Confirmed · ' : 'Not confirmed yet · '}
          Used to sign in, for receipts and password resets. To change it, contact support from Get
          help.
        </Text>
      </View>
    )
  }
  const isNew = newEmailIn(me, form) !== null
  const isWrong = !isNew && form.email.trim().length > BEGUN
  return (
    <>
      <Field
        label="Email"
        placeholder="wanjiru@example.com"
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
        error={isWrong ? 'Enter a valid email.' : undefined}
        hint="Used to sign in, for receipts and to reset your password. We’ll email a link to confirm it."
        value={form.email}
        onChangeText={onEmail}
      />
      {isNew ? (
        <Field
          label="Your password"
          secureTextEntry
          autoCapitalize="none"
          autoComplete="current-password"
          hint="Needed to change your email — it's how you sign in and reset your password."
          value={password}
          onChangeText={onPassword}
        />
      ) : null}
    </>
  )
}

const styles = StyleSheet.create({ known: { gap: 2 } })
