import { Stack } from 'expo-router'

import { noWayBack, tabStackOptions } from '@/core/nav/TabStack'

export default function AuthLayout() {
  return (
    <Stack screenOptions={{ ...tabStackOptions, title: '' }}>
      <Stack.Screen name="signin" options={{ headerShown: false }} />
      <Stack.Screen name="register" />
      <Stack.Screen name="google-phone" />
      <Stack.Screen name="forgot" />
      <Stack.Screen name="profile" options={noWayBack} />
    </Stack>
  )
}
