import { router, useLocalSearchParams } from 'expo-router'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { StyleSheet } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { useT } from '@/core/i18n/language'
import { LegalNotice } from '@/core/legal'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { space } from '@/core/ui/theme'

import { FormIntro } from '../FormIntro'
import { GoogleButton } from '../GoogleButton'
import { inviteCodeTyped } from '../handedOver'
import { NOTHING_TYPED, readApplicant, type Applicant } from './applicant'
import { ApplicantFields, type ApplicantFieldsHandle } from './ApplicantFields'
import { sendCodes } from './codes'

export function RegisterDetails() {
  const t = useT()
  const { code: inviteCode } = useLocalSearchParams<{ code?: string }>()
  // Android may close the app behind the message with the code. A password is never written down.
  const [kept, keep] = useKeptForm('account', NOTHING_TYPED)
  const [password, setPassword] = useState('')
  const typed = { ...kept, password }
  /** "Continue" was pressed: from then on each field tells what it lacks. */
  const [tried, setTried] = useState(false)
  const { busy, error, run } = useAction()
  const fields = useRef<ApplicantFieldsHandle>(null)
  const whenInFront = useWhenInFront()
  const { problems, applicant } = readApplicant(typed)

  const change = ({ password: secret, ...part }: Partial<Applicant>) => {
    if (secret === undefined) keep(part)
    else setPassword(secret)
  }

  const takeCode = useEffectEvent((code: string) => keep({ inviteCode: code }))
  useEffect(() => {
    if (inviteCode) takeCode(inviteCode)
  }, [inviteCode])

  const { status } = useAuth()
  // Whoever leaves has an account after all, and enters the code there.
  const takeCodeAlong = useEffectEvent(() => {
    if (status === 'signed_out') inviteCodeTyped.set(typed.inviteCode.trim())
  })
  useEffect(() => {
    inviteCodeTyped.set('')
    return () => takeCodeAlong()
  }, [])

  const goOn = () => {
    setTried(true)
    if (!applicant) return fields.current?.showFirstProblem()
    void run(async () => {
      await sendCodes(applicant)
      whenInFront(() => router.push({ pathname: '/(auth)/register', params: { step: 'code' } }))
    })
  }

  return (
    <>
      <FormIntro
        title={t('Create your account')}
        text={t(
          'All fields are required. You need both a phone number and an email — you’ll sign in with either, plus your password.',
        )}
      />
      <Fields>
        <ApplicantFields
          ref={fields}
          typed={typed}
          onType={change}
          problems={problems}
          tried={tried}
          locked={busy}
        />
        <Field
          label={t('Invite or promo code (optional)')}
          placeholder={t('From a friend, e.g. K7M2QX')}
          value={typed.inviteCode}
          editable={!busy}
          onChangeText={(inviteCode) => change({ inviteCode })}
          hint={t('Get booking credit off your first booking.')}
          maxLength={24}
          autoCapitalize="characters"
          autoCorrect={false}
        />
        <ErrorText>{error}</ErrorText>
        <Button title={t('Continue')} loading={busy} onPress={goOn} />
      </Fields>
      <GoogleButton below inviteCode={typed.inviteCode} />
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
  signIn: { marginVertical: space.md },
})
