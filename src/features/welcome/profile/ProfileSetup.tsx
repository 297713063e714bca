import { router, useFocusEffect } from 'expo-router'
import { useState } from 'react'
import { BackHandler } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { useT } from '@/core/i18n/language'
import { afterSignIn } from '@/core/session/afterSignIn'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Screen } from '@/core/ui/Screen'
import { PERSON_NAME_LENGTH } from '@/rules'

import { FormIntro } from '../FormIntro'

/** Asks someone who is signed in, but has no name yet, who they are. */
export function ProfileSetup() {
  const t = useT()
  const { refresh } = useAuth()
  const [name, setName] = useState('')
  const [area, setArea] = useState('')
  const [email, setEmail] = useState('')
  const { busy, error, run } = useAction()

  // The sign-in screen may still lie below, which is no place for someone signed in.
  useFocusEffect(() => {
    const hardwareBack = BackHandler.addEventListener('hardwareBackPress', () => {
      BackHandler.exitApp()
      return true
    })
    return () => hardwareBack.remove()
  })

  const save = async () => {
    await api('PATCH', '/users/me', {
      full_name: name.trim(),
      city: 'Nairobi',
      area: area.trim() || undefined,
      email: email.trim() || undefined,
    })
    await refresh()
    router.replace(afterSignIn())
  }

  return (
    <Screen edges={['bottom']}>
      <FormIntro
        title={t('Tell us about yourself')}
        text={t('Owners see your name when you book.')}
      />
      <Fields>
        <Field label={t('Full name *')} value={name} onChangeText={setName} autoComplete="name" />
        <Field
          label={t('Area / neighbourhood')}
          placeholder={t('e.g. Westlands')}
          value={area}
          onChangeText={setArea}
        />
        <Field
          label={t('Email (optional)')}
          value={email}
          onChangeText={setEmail}
          keyboardType="email-address"
          autoCapitalize="none"
          autoComplete="email"
        />
        <ErrorText>{error}</ErrorText>
        <Button
          title={t('Complete setup')}
          loading={busy}
          disabled={name.trim().length < PERSON_NAME_LENGTH[0]}
          onPress={() => void run(save)}
        />
      </Fields>
    </Screen>
  )
}
