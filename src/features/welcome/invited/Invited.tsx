import { Redirect, useLocalSearchParams } from 'expo-router'

import { useAuth } from '@/core/session/AuthProvider'
import { Loading } from '@/core/ui/Loading'

/** Where a friend's link leads: their code waits in the right field, with or without an account. */
export function Invited() {
  const { code } = useLocalSearchParams<{ code: string }>()
  const { status } = useAuth()
  if (status === 'loading') return <Loading />
  const pathname = status === 'signed_in' ? '/invite' : '/(auth)/register'
  return <Redirect href={{ pathname, params: { code } }} />
}
