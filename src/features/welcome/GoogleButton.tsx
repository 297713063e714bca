import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import { googleAvailable, googleIdToken } from '@/core/device/googleSignIn'
import { useAuth } from '@/core/session/AuthProvider'
import { ErrorText } from '@/core/ui/ErrorText'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

import { enter } from './enter'
import { claimFriendsCode } from './friendsCode'
import { newcomer } from './handedOver'

/** Someone new: an account needs a phone number too. */
type NeedsPhone = {
  needs_phone: unknown
  signup_token: string
  email: string
  name?: string | null
}

type GoogleReply = { firebase_custom_token: string } | NeedsPhone

type GoogleButtonProps = {
  /** The form stands above the button, and so does the "or" between them. */
  below?: boolean
  /** A friend's, from that form. */
  inviteCode?: string
}

export function GoogleButton({ below = false, inviteCode = '' }: GoogleButtonProps) {
  const { signIn } = useAuth()
  const { busy, error, run } = useAction()
  if (!googleAvailable) return null

  const connect = async () => {
    const idToken = await googleIdToken()
    if (idToken === null) return
    const reply = await needReply(api<GoogleReply>('POST', '/auth/google', { id_token: idToken }))
    if ('needs_phone' in reply) {
      const { signup_token: token, email, name } = reply
      newcomer.set({ token, email, name, inviteCode })
      router.push('/(auth)/google-phone')
    } else {
      const me = await signIn(reply.firebase_custom_token)
      await claimFriendsCode(inviteCode, me)
      enter(me)
    }
  }

  return (
    <View>
      {below && <Or />}
      <Pressable
        role="button"
        aria-label="Continue with Google"
        aria-busy={busy}
        disabled={busy}
        onPress={() => void run(connect)}
        style={({ pressed }) => [
          styles.button,
          pressed && { backgroundColor: colors.page },
          busy && { opacity: 0.6 },
        ]}
      >
        <Text style={styles.g}>G</Text>
        <Text style={type.h3}>{busy ? 'Connecting to Google…' : 'Continue with Google'}</Text>
      </Pressable>
      <ErrorText>{error}</ErrorText>
      {!below && <Or />}
    </View>
  )
}

const Or = () => (
  <View style={styles.or}>
    <View style={styles.line} />
    <Text style={type.caption}>or</Text>
    <View style={styles.line} />
  </View>
)

const styles = StyleSheet.create({
  button: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  g: { ...type.h2, color: colors.google },
  or: { flexDirection: 'row', alignItems: 'center', gap: space.md, marginVertical: space.md },
  line: { flex: 1, height: 1, backgroundColor: colors.border },
})
