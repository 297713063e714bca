import { Redirect, router } from 'expo-router'
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { ApiError } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { isRefusal } from '@/core/api/refusal'
import { unbroken } from '@/core/format/lines'
import { firstNameOf } from '@/core/format/names'
import { useSignInWith } from '@/core/session/useSignInWith'
import { Button } from '@/core/ui/Button'
import { isWholeCode, OneTimeCodeField } from '@/core/ui/CodeField'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Screen } from '@/core/ui/Screen'
import { space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { maskPhone, normalizePhone, OTP } from '@/rules'

import { isDeadCode } from '../deadCode'
import { enter } from '../enter'
import { FormIntro } from '../FormIntro'
import { claimFriendsCode } from '../friendsCode'
import { newcomer, type Newcomer } from '../handedOver'
import { useCodes } from './useCodes'

const WHOLE_PHONE_DIGITS = 10

/** The last step for someone new who came with Google: their phone number. */
export function GooglePhone() {
  const [who] = useState(newcomer.get)
  useEffect(() => () => newcomer.set(null), [])
  return who ? <PhoneForm {...who} /> : <Redirect href="/(auth)/signin" />
}

function PhoneForm({ token, email, name, inviteCode }: Newcomer) {
  const signInWith = useSignInWith()
  const [typedPhone, setTypedPhone] = useState('')
  const [step, setStep] = useState<'phone' | 'code'>('phone')
  const [code, setCode] = useState('')
  const { busy, error, failure, clearError, run } = useAction()
  const phone = normalizePhone(typedPhone)
  const { linksExisting, ...codes } = useCodes(token, phone)

  const finish = async (otp = '') => {
    if (!phone) return
    try {
      const body = { signup_token: token, phone, ...(otp ? { otp } : {}) }
      const me = await signInWith('/auth/google/complete', body)
      await claimFriendsCode(inviteCode, me)
      enter(me)
    } catch (failure) {
      if (failure instanceof ApiError && failure.code === 'GOOGLE_SIGNUP_EXPIRED') {
        showToast(errorMessage(failure))
        router.dismissTo('/(auth)/signin')
        return
      }
      // The code in it has to be typed anew. After a lost connection the same one still serves.
      if (isRefusal(failure)) setCode('')
      if (isDeadCode(failure)) codes.noteDead()
      throw failure
    }
  }

  const confirmPhone = async () => {
    if (await codes.sendFirst()) return finish()
    setStep('code')
  }
  const sendAgain = async () => {
    if (await codes.send()) return finish()
    setCode('')
    showToast(`New code sent to ${sentTo}`)
  }

  const changeNumber = () => {
    setStep('phone')
    setCode('')
    clearError()
  }

  const sentTo = phone ? unbroken(maskPhone(phone)) : 'your phone'
  if (step === 'code') {
    return (
      <Screen key="code" edges={['bottom']}>
        <FormIntro
          title="Confirm your number"
          text={
            `We sent a ${OTP.length}-digit code to ${sentTo}.` +
            (linksExisting
              ? ' This number already has a ZUVO account — we’ll connect your Google account to it.'
              : '')
          }
        />
        <Fields>
          <OneTimeCodeField
            label="Code"
            placeholder={`${OTP.length}-digit code`}
            value={code}
            onChangeText={setCode}
            error={error}
            isWrong={isRefusal(failure)}
            fromSms
            autoFocus
          />
          <Button
            title={linksExisting ? 'Connect & sign in' : 'Create account'}
            loading={busy}
            disabled={!isWholeCode(code)}
            onPress={() => void run(() => finish(code))}
          />
        </Fields>
        <Button
          title="Send a new code"
          variant="text"
          disabled={busy}
          style={styles.again}
          onPress={() => void run(sendAgain)}
        />
        <Button title="Change number" variant="text" disabled={busy} onPress={changeNumber} />
      </Screen>
    )
  }

  const firstName = firstNameOf(name)
  const wrongNumber = !phone && typedPhone.replace(/\D/g, '').length >= WHOLE_PHONE_DIGITS
  return (
    <Screen key="phone" edges={['bottom']}>
      <FormIntro
        title={firstName ? `Hi ${firstName}, one more step` : 'One more step'}
        text={`Signed in as ${email}. Add your phone number — M-Pesa payments and payouts use it.`}
      />
      <Fields>
        <Field
          label="Phone number *"
          placeholder="0712 345 678"
          value={typedPhone}
          onChangeText={setTypedPhone}
          error={error ?? (wrongNumber ? 'Enter a valid Kenyan mobile number.' : undefined)}
          hint="🇰🇪 Kenyan numbers for now."
          // The code that is on its way serves only for this number.
          editable={!busy}
          keyboardType="phone-pad"
          autoComplete="tel"
          autoFocus
        />
        <Button
          title="Continue"
          loading={busy}
          disabled={!phone}
          onPress={() => void run(confirmPhone)}
        />
      </Fields>
    </Screen>
  )
}

const styles = StyleSheet.create({ again: { marginTop: space.md } })
