import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, ApiError, needReply } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'
import { useT } from '@/core/i18n/language'
import { LegalNotice } from '@/core/legal'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Logo } from '@/core/ui/Logo'
import { Screen } from '@/core/ui/Screen'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import { parseIdentifier } from '@/rules'

import { enter } from '../enter'
import { GoogleButton } from '../GoogleButton'
import { identifierTyped } from '../handedOver'

/** Nobody is told that a number is wrong while they are still typing it. */
const TYPING_LENGTH = 5

export function SignIn() {
  const t = useT()
  const { signIn } = useAuth()
  const [identifier, setIdentifier] = useState('')
  const [password, setPassword] = useState('')
  const [shown, setShown] = useState(false)
  const { busy, error, failure, clearError, run } = useAction()

  // An empty field needs no rules, which then load after the first screen.
  const understood = identifier !== '' && parseIdentifier(identifier) !== null
  const ready = understood && password !== ''

  const logIn = async () => {
    try {
      const reply = await needReply(
        api<{ firebase_custom_token: string }>('POST', '/auth/login', {
          identifier,
          password,
        }),
      )
      enter(await signIn(reply.firebase_custom_token))
    } catch (failure) {
      if (!(failure instanceof ApiError && failure.code === 'PASSWORD_NOT_SET')) throw failure
      identifierTyped.set(identifier)
      router.push({ pathname: '/(auth)/forgot', params: { firstTime: '1' } })
    }
  }
  const askForCode = () => {
    identifierTyped.set(identifier)
    router.push('/(auth)/forgot')
  }

  const change = (set: (text: string) => void) => (text: string) => {
    set(text)
    clearError()
  }

  return (
    <Screen>
      <View style={styles.page}>
        <Logo height={40} />
        <Text style={[type.body, styles.tagline]}>{t('Access anything near you.')}</Text>
        <Heading size="h1" style={styles.heading}>
          {t('Sign in')}
        </Heading>
        <GoogleButton />
        <Fields>
          <Field
            label={t('Email or phone')}
            placeholder={t('asha@example.com or 0712 345 678')}
            value={identifier}
            onChangeText={change(setIdentifier)}
            hint={
              identifier.length > TYPING_LENGTH && !understood
                ? t('Enter your email, or a Kenyan mobile number.')
                : undefined
            }
            autoCapitalize="none"
            autoCorrect={false}
            keyboardType="email-address"
            autoComplete="username"
          />
          <Field
            label={t('Password')}
            value={password}
            onChangeText={change(setPassword)}
            error={error}
            isWrong={isRefusal(failure)}
            secureTextEntry={!shown}
            autoCapitalize="none"
            autoCorrect={false}
            autoComplete="current-password"
            returnKeyType="go"
            onSubmitEditing={() => ready && void run(logIn)}
          />
          <View style={styles.links}>
            <TextLink
              title={shown ? t('Hide password') : t('Show password')}
              onPress={() => setShown(!shown)}
            />
            <TextLink title={t('Forgot password?')} onPress={askForCode} />
          </View>
          <Button
            title={t('Sign in')}
            loading={busy}
            disabled={!ready}
            onPress={() => void run(logIn)}
          />
        </Fields>
        <Button
          title={t('New to ZUVO? Create an account')}
          variant="text"
          style={styles.register}
          onPress={() => router.push('/(auth)/register')}
        />
        <LegalNotice />
      </View>
    </Screen>
  )
}

// On a small phone, newcomers are to see their own button without scrolling.
const styles = StyleSheet.create({
  page: { flexGrow: 1, justifyContent: 'center' },
  tagline: { color: colors.muted, marginTop: space.sm },
  heading: { marginTop: space.lg, marginBottom: space.md },
  links: {
    flexDirection: 'row',
    // Large text needs two lines.
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: space.lg,
    rowGap: space.md,
    marginBottom: -space.xs,
  },
  register: { marginVertical: space.xs },
})
