import { useImperativeHandle, useRef, useState, type ComponentRef, type Ref } from 'react'
import { StyleSheet, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Field } from '@/core/ui/Field'
import { TextLink } from '@/core/ui/TextLink'
import { space } from '@/core/ui/theme'

import type { Applicant, Problems } from './applicant'

/** Long enough to be a whole number, or a good part of an address: wrong ones are told at once. */
const WHOLE_PHONE_DIGITS = 10
const TYPING_EMAIL_LENGTH = 5

export type ApplicantFieldsHandle = {
  /** The first wrong field may have been scrolled out of sight. */
  showFirstProblem: () => void
}

type ApplicantFieldsProps = {
  ref: Ref<ApplicantFieldsHandle>
  typed: Applicant
  onType: (change: Partial<Applicant>) => void
  problems: Problems
  /** Each field tells what it lacks. Before that, only what can't become right any more. */
  tried: boolean
  /** While the form is sent: what is typed then would be in no account. */
  locked: boolean
}

/** Who the account is for, and the password. */
export function ApplicantFields({
  ref,
  typed,
  onType,
  problems,
  tried,
  locked,
}: ApplicantFieldsProps) {
  const t = useT()
  const [passwordShown, setPasswordShown] = useState(false)
  const name = useRef<ComponentRef<typeof Field>>(null)
  const phone = useRef<ComponentRef<typeof Field>>(null)
  const email = useRef<ComponentRef<typeof Field>>(null)
  const password = useRef<ComponentRef<typeof Field>>(null)

  useImperativeHandle(ref, () => ({
    showFirstProblem: () => {
      if (problems.name) name.current?.focus()
      else if (problems.phone) phone.current?.focus()
      else if (problems.email) email.current?.focus()
      else password.current?.focus()
    },
  }))

  const told = (problem: string | undefined, atOnce = false) =>
    problem && (tried || atOnce) ? t(problem) : undefined

  return (
    <>
      <Field
        label={t('Full name *')}
        placeholder={t('e.g. Asha Mwangi')}
        ref={name}
        value={typed.name}
        editable={!locked}
        onChangeText={(text) => onType({ name: text })}
        error={told(problems.name)}
        maxLength={80}
        autoComplete="name"
      />
      <Field
        label={t('Phone number *')}
        placeholder="0712 345 678"
        ref={phone}
        value={typed.phone}
        editable={!locked}
        onChangeText={(text) => onType({ phone: text })}
        error={told(problems.phone, typed.phone.replace(/\D/g, '').length >= WHOLE_PHONE_DIGITS)}
        hint={t('🇰🇪 Kenyan numbers for now — we’ll text a code to confirm it.')}
        keyboardType="phone-pad"
        autoComplete="tel"
      />
      <Field
        label={t('Email *')}
        placeholder={t('asha@example.com')}
        ref={email}
        value={typed.email}
        editable={!locked}
        onChangeText={(text) => onType({ email: text })}
        error={told(problems.email, typed.email.trim().length > TYPING_EMAIL_LENGTH)}
        hint={t('For receipts, booking updates and resetting your password.')}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="email"
      />
      <Field
        label={t('Password *')}
        ref={password}
        value={typed.password}
        editable={!locked}
        onChangeText={(text) => onType({ password: text })}
        error={told(problems.password)}
        hint={t(
          (typed.password && problems.password) || '8+ characters with a letter and a number.',
        )}
        secureTextEntry={!passwordShown}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="new-password"
      />
      <View style={styles.showPassword}>
        <TextLink
          title={passwordShown ? t('Hide password') : t('Show password')}
          onPress={() => setPasswordShown(!passwordShown)}
        />
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  showPassword: { alignItems: 'flex-start', marginTop: -space.sm },
})
