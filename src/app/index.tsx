import { Redirect, router, useFocusEffect } from 'expo-router'

import { useAuth } from '@/core/session/AuthProvider'

/** Sends everyone where they belong. */
export default function Index() {
  const { status, me } = useAuth()
  if (status === 'signed_out') return <Redirect href="/(auth)/signin" />
  if (me && !me.full_name) return <Redirect href="/(auth)/profile" />
  return <ToExplore />
}

/** Closes itself above a tab bar that is already there, instead of starting a second one. */
function ToExplore() {
  useFocusEffect(() => router.dismissTo('/(tabs)/(explore)'))
  return null
}
