import { useRef, useState, type ComponentRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import { useT } from '@/core/i18n/language'
import { LegalNotice } from '@/core/legal'
import { safeBack } from '@/core/nav/returnTrips'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { TextLink } from '@/core/ui/TextLink'
import { space } from '@/core/ui/theme'

import { FormIntro } from '../FormIntro'
import { GoogleButton } from '../GoogleButton'
import { readApplicant, type Applicant } from './applicant'
import type { CodesSent } from './RegisterCode'

/** Long enough to be a whole number, or a good part of an address: wrong ones are told at once. */
const WHOLE_PHONE_DIGITS = 10
const TYPING_EMAIL_LENGTH = 5

type RegisterDetailsProps = {
  typed: Applicant
  onType: (change: Partial<Applicant>) => void
  /** "Continue" was pressed: from then on each field tells what it lacks. */
  tried: boolean
  onTry: () => void
  onSent: (applicant: Applicant, sent: CodesSent) => void
}

export function RegisterDetails({ typed, onType, tried, onTry, onSent }: RegisterDetailsProps) {
  const t = useT()
  const [passwordShown, setPasswordShown] = useState(false)
  const { busy, error, run } = useAction()
  const { problems, applicant } = readApplicant(typed)
  const name = useRef<ComponentRef<typeof Field>>(null)
  const phone = useRef<ComponentRef<typeof Field>>(null)
  const email = useRef<ComponentRef<typeof Field>>(null)
  const password = useRef<ComponentRef<typeof Field>>(null)

  const told = (problem: string | undefined, atOnce = false) =>
    problem && (tried || atOnce) ? t(problem) : undefined

  /** The first wrong field may have been scrolled out of sight. */
  const showFirstProblem = () => {
    if (problems.name) name.current?.focus()
    else if (problems.phone) phone.current?.focus()
    else if (problems.email) email.current?.focus()
    else password.current?.focus()
  }

  const start = async (ready: Applicant) => {
    const sent = await needReply(
      api<CodesSent>('POST', '/auth/register/start', {
        phone: ready.phone,
        email: ready.email,
        name: ready.name,
      }),
    )
    onSent(ready, sent)
  }

  const goOn = () => {
    onTry()
    if (applicant) void run(() => start(applicant))
    else showFirstProblem()
  }

  return (
    <>
      <FormIntro
        title={t('Create your account')}
        text={t(
          'All fields are required. You need both a phone number and an email — you’ll sign in with either, plus your password.',
        )}
      />
      <Field
        label={t('Full name *')}
        placeholder={t('e.g. Asha Mwangi')}
        ref={name}
        value={typed.name}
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
      <Field
        label={t('Invite or promo code (optional)')}
        placeholder={t('From a friend, e.g. K7M2QX')}
        value={typed.inviteCode}
        onChangeText={(inviteCode) => onType({ inviteCode })}
        hint={t('Get booking credit off your first booking.')}
        maxLength={24}
        autoCapitalize="characters"
        autoCorrect={false}
      />
      {error ? (
        <View style={styles.error}>
          <ErrorText>{error}</ErrorText>
        </View>
      ) : null}
      <Button title={t('Continue')} loading={busy} onPress={goOn} />
      <GoogleButton below />
      <Button
        title={t('I already have an account')}
        variant="text"
        style={styles.signIn}
        onPress={() => safeBack('/(auth)/signin')}
      />
      <LegalNotice />
    </>
  )
}

const styles = StyleSheet.create({
  showPassword: { alignItems: 'flex-start', marginTop: -space.sm, marginBottom: space.lg },
  error: { marginBottom: space.md },
  signIn: { marginVertical: space.md },
})
