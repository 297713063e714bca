import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { track } from '@/core/analytics'
import type { CurrentUser } from '@/core/api/records/user'
import { isRefusal } from '@/core/api/refusal'
import { unbroken } from '@/core/format/lines'
import { useT } from '@/core/i18n/language'
import { useSignInWith } from '@/core/session/useSignInWith'
import { Button } from '@/core/ui/Button'
import { isWholeCode, OneTimeCodeField } from '@/core/ui/CodeField'
import { Fields } from '@/core/ui/Fields'
import { space, type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { maskPhone } from '@/rules'

import { isDeadCode } from '../deadCode'
import { FormIntro } from '../FormIntro'
import { claimFriendsCode } from '../friendsCode'
import { noteDeadCode, sendNewCodes, stopWaiting, type Waiting } from './codes'

export function RegisterCode({ applicant, sent: sentFirst }: Waiting) {
  const t = useT()
  const signInWith = useSignInWith()
  const [sent, setSent] = useState(sentFirst)
  const [code, setCode] = useState('')
  const [claimCode, setClaimCode] = useState('')
  const { busy, error, failure, run } = useAction()

  const maskedPhone = unbroken(maskPhone(applicant.phone))
  const byEmail = sent.channel === 'email'
  /** The server noticed only now that the address stands on another account. */
  const [claimMissing, setClaimMissing] = useState(false)
  const claimed = claimMissing || sent.email_claim === true
  const ready = isWholeCode(code) && (!claimed || isWholeCode(claimCode))

  const create = async () => {
    const { name, phone, email, password, inviteCode } = applicant
    let me: CurrentUser
    try {
      me = await signInWith('/auth/register', {
        phone,
        email,
        full_name: name,
        password,
        otp: code,
        ...(claimed ? { email_otp: claimCode } : {}),
      })
    } catch (failure) {
      if (isRefusal(failure, 'EMAIL_CODE_REQUIRED')) setClaimMissing(true)
      // The code in it has to be typed anew. After a lost connection the same one still serves.
      else if (isRefusal(failure)) setCode('')
      if (isDeadCode(failure)) noteDeadCode(applicant)
      throw failure
    }
    stopWaiting()
    track('signup_completed', { method: 'phone' })
    await claimFriendsCode(inviteCode, me)
    router.replace({ pathname: '/interests', params: { onboarding: '1' } })
  }

  const sendAgain = async () => {
    const { sent: now } = await sendNewCodes(applicant)
    setSent(now)
    setCode('')
    setClaimCode('')
    const to = now.channel === 'email' ? now.sent_to || t('your email') : maskedPhone
    showToast(t('Code sent to {to}.', { to }))
  }

  return (
    <>
      {byEmail ? (
        <FormIntro
          title={t('Check your email')}
          text={t('We sent a 6-digit code to {to}. Not there? Check spam.', {
            to: sent.sent_to || t('your email'),
          })}
        />
      ) : (
        <FormIntro
          title={t('Confirm your number')}
          text={t('We sent a 6-digit code to {to}. M-Pesa payments and payouts use this number.', {
            to: maskedPhone,
          })}
        />
      )}
      <Fields>
        <OneTimeCodeField
          label={t('Code')}
          placeholder={t('6-digit code')}
          value={code}
          onChangeText={setCode}
          error={claimed ? undefined : error}
          isWrong={isRefusal(failure)}
          fromSms={!byEmail}
          autoFocus
        />
        {claimed && (
          <>
            <Text style={type.body}>
              {t(
                'This email was added to another ZUVO account but never confirmed. We sent a code to {claim} — enter it to use this email.',
                { claim: sent.email_sent_to || t('your email') },
              )}
            </Text>
            <OneTimeCodeField
              label={t('Code from the email')}
              placeholder={t('6-digit code')}
              value={claimCode}
              onChangeText={setClaimCode}
              error={error}
              isWrong={isRefusal(failure)}
              hint={t('Not there? Check spam.')}
            />
          </>
        )}
        <Button
          title={t('Create account')}
          loading={busy}
          disabled={!ready}
          onPress={() => void run(create)}
        />
      </Fields>
      <Button
        title={t('Send a new code')}
        variant="text"
        disabled={busy}
        style={styles.again}
        onPress={() => void run(sendAgain)}
      />
      <Button
        title={t('Change details')}
        variant="text"
        disabled={busy}
        onPress={() => router.back()}
      />
    </>
  )
}

const styles = StyleSheet.create({
  again: { marginTop: space.md },
})
