import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { ApiError } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'
import { useT } from '@/core/i18n/language'
import { useSignInWith } from '@/core/session/useSignInWith'
import { Button } from '@/core/ui/Button'
import { isWholeCode, OneTimeCodeField } from '@/core/ui/CodeField'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Live } from '@/core/ui/Live'
import { space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { normalizeEmail, parseIdentifier, passwordProblem } from '@/rules'

import { enter } from '../enter'

export type CodeSent = {
  channel?: 'sms' | 'email'
  /** Left out when the server doesn't tell whether there is such an account. */
  sent_to?: string
  /** An account from before everybody had an address. */
  needs_email?: boolean
  can_use_email?: boolean
}

const TYPING_EMAIL_LENGTH = 5

type NewPasswordProps = {
  identifier: string
  /** The account never had a password. */
  isFirst: boolean
  sent: CodeSent
  sendCode: (channel?: 'sms') => Promise<CodeSent>
}

/** The code that was sent, and what is to be the password from now on. */
export function NewPassword({ identifier, isFirst, sent, sendCode }: NewPasswordProps) {
  const t = useT()
  const signInWith = useSignInWith()
  const [code, setCode] = useState('')
  const [typedEmail, setTypedEmail] = useState('')
  const [password, setPassword] = useState('')
  /** The server noticed only now that the account has no address. */
  const [emailMissing, setEmailMissing] = useState(false)
  const { busy, error, failure, run } = useAction()
  const isAboutCode = failure instanceof ApiError && failure.code.startsWith('OTP_')

  const account = parseIdentifier(identifier)
  const email = normalizeEmail(typedEmail)
  const needsEmail = emailMissing || sent.needs_email === true
  const ready =
    isWholeCode(code) &&
    (email !== null || !needsEmail) &&
    passwordProblem(password, {
      phone: account?.kind === 'phone' ? account.value : null,
      email: email ?? (account?.kind === 'email' ? account.value : null),
    }) === null

  const sendAgain = async (channel?: 'sms') => {
    const to = (await sendCode(channel)).sent_to
    setCode('')
    if (to) showToast(t('Code sent to {to}.', { to }))
  }

  const reset = async () => {
    try {
      const address = needsEmail && email ? { email } : {}
      const body = { identifier, otp: code, password, ...address }
      enter(await signInWith('/auth/password/reset', body))
    } catch (failure) {
      if (failure instanceof ApiError && failure.code === 'EMAIL_REQUIRED') setEmailMissing(true)
      throw failure
    }
  }

  return (
    <>
      <Live>
        <Text style={styles.sent}>{whereTo(sent, t)}</Text>
      </Live>
      <Fields>
        <OneTimeCodeField
          label={t('Code')}
          placeholder={t('6-digit code')}
          value={code}
          onChangeText={setCode}
          error={isAboutCode ? error : undefined}
          fromSms={sent.channel !== 'email'}
        />
        {needsEmail && (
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
          error={isAboutCode ? undefined : error}
          isWrong={isRefusal(failure)}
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
      </Fields>
      <Button
        title={t('Send a new code')}
        variant="text"
        disabled={busy}
        style={styles.again}
        onPress={() => void run(sendAgain)}
      />
      {sent.channel === 'email' && sent.can_use_email && (
        <Button
          title={t('No email? Text me the code instead')}
          variant="text"
          disabled={busy}
          onPress={() => void run(() => sendAgain('sms'))}
        />
      )}
    </>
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
