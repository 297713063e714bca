import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { codeAtHand } from '@/core/api/codeAtHand'
import { isRefusal } from '@/core/api/refusal'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Screen } from '@/core/ui/Screen'
import { parseIdentifier } from '@/rules'

import { FormIntro } from '../FormIntro'
import { identifierTyped } from '../handedOver'
import { NewPassword, type CodeSent } from './NewPassword'

/** A new password after a forgotten one, and the first one of an account that never had any. */
export function Forgot() {
  const t = useT()
  const { firstTime } = useLocalSearchParams<{ firstTime?: string }>()
  const isFirst = firstTime === '1'
  const [identifier, setIdentifier] = useState(identifierTyped.get)
  const [sent, setSent] = useState<CodeSent>()
  const { busy, error, failure, run } = useAction()

  const askForCode = (channel?: 'sms') =>
    api<CodeSent>('POST', '/auth/password/forgot', { identifier, ...(channel ? { channel } : {}) })
  const sendFirst = async () => setSent((await codeAtHand(askForCode())) ?? {})
  const sendAgain = async (channel?: 'sms') => {
    const reply = (await askForCode(channel)) ?? {}
    setSent(reply)
    return reply
  }

  return (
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
      {sent ? (
        <NewPassword identifier={identifier} isFirst={isFirst} sent={sent} sendCode={sendAgain} />
      ) : (
        <Fields>
          <Field
            label={t('Email or phone')}
            value={identifier}
            onChangeText={setIdentifier}
            error={error}
            isWrong={isRefusal(failure)}
            // The code that is on its way serves only for what was typed.
            editable={!busy}
            keyboardType="email-address"
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="username"
          />
          <Button
            title={t('Send code')}
            loading={busy}
            disabled={!parseIdentifier(identifier)}
            onPress={() => void run(sendFirst)}
          />
        </Fields>
      )}
    </Screen>
  )
}
