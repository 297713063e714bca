import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { track } from '@/core/analytics'
import { isRefusal } from '@/core/api/refusal'
import { unbroken } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { useSignInWith } from '@/core/session/useSignInWith'
import { Button } from '@/core/ui/Button'
import { isWholeCode, OneTimeCodeField } from '@/core/ui/CodeField'
import { space, type } from '@/core/ui/theme'
import { maskPhone } from '@/rules'

import { isDeadCode } from '../deadCode'
import { FormIntro } from '../FormIntro'
import { claimFriendsCode } from '../friendsCode'
import { stopWaiting, type Waiting } from './codes'

export function RegisterCode({ applicant, sent }: Waiting) {
  const t = useT()
  const signInWith = useSignInWith()
  const [code, setCode] = useState('')
  const [claimCode, setClaimCode] = useState('')
  const { busy, error, run } = useAction()

  const byEmail = sent.channel === 'email'
  const claimed = sent.email_claim === true
  const ready = isWholeCode(code) && (!claimed || isWholeCode(claimCode))

  const create = async () => {
    const { name, phone, email, password, inviteCode } = applicant
    try {
      await signInWith('/auth/register', {
        phone,
        email,
        full_name: name,
        password,
        otp: code,
        ...(claimed ? { email_otp: claimCode } : {}),
      })
    } catch (failure) {
      // The code in it has to be typed anew. After a lost connection the same one still serves.
      if (isRefusal(failure)) setCode('')
      if (isDeadCode(failure)) stopWaiting()
      throw failure
    }
    stopWaiting()
    track('signup_completed', { method: 'phone' })
    await claimFriendsCode(inviteCode)
    router.replace({ pathname: '/interests', params: { onboarding: '1' } })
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
            to: unbroken(maskPhone(applicant.phone)),
          })}
        />
      )}
      <OneTimeCodeField
        label={t('Code')}
        placeholder={t('6-digit code')}
        value={code}
        onChangeText={setCode}
        error={claimed ? undefined : error}
        fromSms={!byEmail}
        autoFocus
      />
      {claimed && (
        <>
          <Text style={styles.claim}>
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
      <Button
        title={t('Change details')}
        variant="text"
        disabled={busy}
        style={styles.back}
        onPress={() => router.back()}
      />
    </>
  )
}

const styles = StyleSheet.create({
  claim: { ...type.body, marginBottom: space.lg },
  back: { marginTop: space.md },
})
