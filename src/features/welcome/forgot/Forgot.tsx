import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, ApiError } from '@/core/api/client'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Field } from '@/core/ui/Field'
import { KeyboardView } from '@/core/ui/KeyboardView'
import { Screen } from '@/core/ui/Screen'
import { space, type } from '@/core/ui/theme'
import { normalizeEmail, parseIdentifier, passwordProblem } from '@/rules'

import { CodeField, isWholeCode } from '../CodeField'
import { enter, useSignInWith } from '../enter'
import { FormIntro } from '../FormIntro'

type CodeSent = {
  channel?: 'sms' | 'email'
  /** Left out when the server doesn't tell whether there is such an account. */
  sent_to?: string
  /** An account from before everybody had an address. */
  needs_email?: boolean
  can_use_email?: boolean
}

const TYPING_EMAIL_LENGTH = 5

/** A new password after a forgotten one, and the first one of an account that never had any. */
export function Forgot() {
  const t = useT()
  const params = useLocalSearchParams<{ identifier?: string; firstTime?: string }>()
  const isFirst = params.firstTime === '1'
  const signInWith = useSignInWith()
  const [identifier, setIdentifier] = useState(params.identifier ?? '')
  const [sent, setSent] = useState<CodeSent>()
  const [code, setCode] = useState('')
  const [typedEmail, setTypedEmail] = useState('')
  const [password, setPassword] = useState('')
  const { busy, error, run } = useAction()

  const account = parseIdentifier(identifier)
  const email = normalizeEmail(typedEmail)
  const ready =
    isWholeCode(code) &&
    (email !== null || !sent?.needs_email) &&
    passwordProblem(password, {
      phone: account?.kind === 'phone' ? account.value : null,
      email: email ?? (account?.kind === 'email' ? account.value : null),
    }) === null

  const sendCode = async (channel?: 'sms') => {
    const body = { identifier, ...(channel ? { channel } : {}) }
    setSent((await api<CodeSent>('POST', '/auth/password/forgot', body)) ?? {})
    setCode('')
  }

  const reset = async () => {
    try {
      const body = {
        identifier,
        otp: code,
        password,
        ...(sent?.needs_email && email ? { email } : {}),
      }
      enter(await signInWith('/auth/password/reset', body))
    } catch (failure) {
      if (failure instanceof ApiError && failure.code === 'EMAIL_REQUIRED') {
        setSent({ ...sent, needs_email: true })
      }
      throw failure
    }
  }

  return (
    <KeyboardView>
      <Screen edges={['bottom']}>
        <FormIntro
          title={isFirst ? t('Set your password') : t('Reset your password')}
          text={
            isFirst
              ? t(
                  'ZUVO now uses a password to sign in. Confirm it’s you with a code, then choose one.',
                )
              : t('We’ll send a code to your confirmed email, or by SMS to your phone.')
          }
        />
        {!sent ? (
          <>
            <Field
              key="identifier"
              label={t('Email or phone')}
              value={identifier}
              onChangeText={setIdentifier}
              error={error}
              keyboardType="email-address"
              autoCapitalize="none"
              autoCorrect={false}
              autoComplete="username"
            />
            <Button
              title={t('Send code')}
              loading={busy}
              disabled={!account}
              onPress={() => void run(sendCode)}
            />
          </>
        ) : (
          <>
            <Text aria-live="polite" style={styles.sent}>
              {whereTo(sent, t)}
            </Text>
            <CodeField
              key="code"
              label={t('Code')}
              placeholder={t('6-digit code')}
              value={code}
              onChangeText={setCode}
              fromSms={sent.channel !== 'email'}
            />
            {sent.needs_email && (
              <Field
                label={t('Your email')}
                value={typedEmail}
                onChangeText={setTypedEmail}
                error={
                  !email && typedEmail.trim().length > TYPING_EMAIL_LENGTH
                    ? t('Enter a valid email.')
                    : undefined
                }
                hint={t('Every account now has an email too.')}
                keyboardType="email-address"
                autoCapitalize="none"
                autoCorrect={false}
                autoComplete="email"
              />
            )}
            <Field
              label={t('New password')}
              value={password}
              onChangeText={setPassword}
              error={error}
              hint={t('8+ characters with a letter and a number.')}
              secureTextEntry
              autoCapitalize="none"
              autoComplete="new-password"
            />
            <Button
              title={isFirst ? t('Save password & sign in') : t('Reset & sign in')}
              loading={busy}
              disabled={!ready}
              onPress={() => void run(reset)}
            />
            <Button
              title={t('Send a new code')}
              variant="text"
              disabled={busy}
              style={styles.again}
              onPress={() => void run(sendCode)}
            />
            {sent.channel === 'email' && sent.can_use_email && (
              <Button
                title={t('No email? Text me the code instead')}
                variant="text"
                disabled={busy}
                onPress={() => void run(() => sendCode('sms'))}
              />
            )}
          </>
        )}
      </Screen>
    </KeyboardView>
  )
}

function whereTo({ sent_to: to, channel }: CodeSent, t: ReturnType<typeof useT>) {
  if (!to) return t('If that account exists, we’ve sent it a code.')
  return channel === 'email'
    ? t('Code sent to {to} — check spam if it isn’t there in a minute.', { to })
    : t('Code sent to {to}.', { to })
}

const styles = StyleSheet.create({
  sent: { ...type.body, marginBottom: space.lg },
  again: { marginTop: space.md },
})
