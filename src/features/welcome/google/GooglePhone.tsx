import { Redirect, router } from 'expo-router'
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, ApiError } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { isRefusal } from '@/core/api/refusal'
import { firstNameOf, unbroken } from '@/core/format'
import { useSignInWith } from '@/core/session/useSignInWith'
import { Button } from '@/core/ui/Button'
import { isWholeCode, OneTimeCodeField } from '@/core/ui/CodeField'
import { Field } from '@/core/ui/Field'
import { KeyboardView } from '@/core/ui/KeyboardView'
import { Screen } from '@/core/ui/Screen'
import { space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { maskPhone, normalizePhone } from '@/rules'

import { isDeadCode } from '../deadCode'
import { enter } from '../enter'
import { FormIntro } from '../FormIntro'
import { claimFriendsCode } from '../friendsCode'
import { newcomer, type Newcomer } from '../handedOver'

const WHOLE_PHONE_DIGITS = 10

type PhoneReply = {
  /** Only false lets the number pass without a code. */
  code_required?: boolean
  /** The number has an account already, which the Google account will be connected to. */
  links_existing?: boolean
}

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
  /** The number that has a code which still serves. */
  const [codeAt, setCodeAt] = useState<string | null>(null)
  const [linksExisting, setLinksExisting] = useState(false)
  const [code, setCode] = useState('')
  const { busy, error, clearError, run } = useAction()
  const phone = normalizePhone(typedPhone)

  const finish = async () => {
    if (!phone) return
    try {
      const body = { signup_token: token, phone, ...(code ? { otp: code } : {}) }
      const me = await signInWith('/auth/google/complete', body)
      await claimFriendsCode(inviteCode)
      enter(me)
    } catch (failure) {
      if (failure instanceof ApiError && failure.code === 'GOOGLE_SIGNUP_EXPIRED') {
        showToast(errorMessage(failure))
        router.dismissTo('/(auth)/signin')
        return
      }
      // The code in it has to be typed anew. After a lost connection the same one still serves.
      if (isRefusal(failure)) setCode('')
      if (isDeadCode(failure)) setCodeAt(null)
      throw failure
    }
  }

  const sendCode = async () => {
    const body = { signup_token: token, phone }
    const reply = await api<PhoneReply>('POST', '/auth/google/phone', body)
    if (reply?.code_required === false) return finish()
    setCodeAt(phone)
    setLinksExisting(reply?.links_existing === true)
    setStep('code')
  }

  const confirmPhone = () =>
    sendCode().catch((failure: unknown) => {
      // Whoever only looked at the number again goes on with the code they have.
      if (codeAt !== phone || !isRefusal(failure, 'OTP_RESEND_TOO_SOON')) throw failure
      setStep('code')
    })

  const changeNumber = () => {
    setStep('phone')
    setCode('')
    clearError()
  }

  if (step === 'code') {
    return (
      <KeyboardView key="code">
        <Screen edges={['bottom']}>
          <FormIntro
            title="Confirm your number"
            text={
              `We sent a 6-digit code to ${phone ? unbroken(maskPhone(phone)) : 'your phone'}.` +
              (linksExisting
                ? ' This number already has a ZUVO account — we’ll connect your Google account to it.'
                : '')
            }
          />
          <OneTimeCodeField
            label="Code"
            placeholder="6-digit code"
            value={code}
            onChangeText={setCode}
            error={error}
            fromSms
            autoFocus
          />
          <Button
            title={linksExisting ? 'Connect & sign in' : 'Create account'}
            loading={busy}
            disabled={!isWholeCode(code)}
            onPress={() => void run(finish)}
          />
          <Button
            title="Change number"
            variant="text"
            disabled={busy}
            style={styles.back}
            onPress={changeNumber}
          />
        </Screen>
      </KeyboardView>
    )
  }

  const firstName = firstNameOf(name)
  const wrongNumber = !phone && typedPhone.replace(/\D/g, '').length >= WHOLE_PHONE_DIGITS
  return (
    <KeyboardView key="phone">
      <Screen edges={['bottom']}>
        <FormIntro
          title={firstName ? `Hi ${firstName}, one more step` : 'One more step'}
          text={`Signed in as ${email}. Add your phone number — M-Pesa payments and payouts use it.`}
        />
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
      </Screen>
    </KeyboardView>
  )
}

const styles = StyleSheet.create({ back: { marginTop: space.md } })
