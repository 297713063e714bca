import { Redirect, Stack } from 'expo-router'
import { useState } from 'react'

import { StackScene } from '@/core/nav/StackScene'
import { noWayBack, tabStackOptions } from '@/core/nav/TabStack'
import { useAuth } from '@/core/session/AuthProvider'

export default function AuthLayout() {
  const { status, me } = useAuth()
  // A browser's back button leads here again after signing in. Looked at only once: whoever signs
  // in now is taken on by the screen that they do it on.
  const [isDone] = useState(status === 'signed_in' && (!me || Boolean(me.full_name)))

  if (isDone) return <Redirect href="/(tabs)/(explore)" />
  return (
    <Stack
      screenOptions={{ ...tabStackOptions, title: '' }}
      screenLayout={({ children }) => <StackScene>{children}</StackScene>}
    >
      <Stack.Screen name="signin" options={{ headerShown: false }} />
      <Stack.Screen name="register" />
      <Stack.Screen name="google-phone" />
      <Stack.Screen name="forgot" />
      <Stack.Screen name="profile" options={noWayBack} />
    </Stack>
  )
}
