import { router } from 'expo-router'

import type { CurrentUser } from '@/core/api/records/user'
import { afterSignIn } from '@/core/session/afterSignIn'

import { inviteCodeTyped } from './handedOver'
import { stopWaiting } from './register/codes'

/**
 * Where a sign-in ends: with people who have no name yet, at the question for it; with a friend's
 * code, where that is entered.
 */
export function enter(me: CurrentUser) {
  // Perhaps they had begun to sign up.
  stopWaiting()
  const code = inviteCodeTyped.get()
  inviteCodeTyped.set('')
  if (!me.full_name) router.replace('/(auth)/profile')
  else router.replace(afterSignIn(code ? { pathname: '/invite', params: { code } } : undefined))
}
