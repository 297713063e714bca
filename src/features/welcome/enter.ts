import { router } from 'expo-router'
import { useRef } from 'react'

import { api, ApiError, needReply } from '@/core/api/client'
import type { CurrentUser } from '@/core/api/records/user'
import { useAuth } from '@/core/session/AuthProvider'

/** Where a sign-in ends: with people who have no name yet, at the question for it. */
export const enter = (me: CurrentUser) =>
  router.replace(me.full_name ? '/(tabs)/(explore)' : '/(auth)/profile')

/**
 * Sends a form that ends in a sign-in, and signs in with the token that comes back.
 *
 * The server takes a one-time code only once. So when all was accepted and just the sign-in
 * failed, sending the same form again repeats only that.
 */
export function useSignInWith() {
  const { signIn } = useAuth()
  const accepted = useRef({ form: '', token: '' })

  return async (path: string, body: Record<string, string | undefined>): Promise<CurrentUser> => {
    const form = path + JSON.stringify(body)
    if (accepted.current.form !== form) {
      const reply = await needReply(api<{ firebase_custom_token: string }>('POST', path, body))
      accepted.current = { form, token: reply.firebase_custom_token }
    }
    return signIn(accepted.current.token)
  }
}

/**
 * The server looked at the form and said no, so a code in it has to be typed anew. After a lost
 * connection or a failed sign-in the same one still serves.
 */
export const wasRefused = (failure: unknown) =>
  failure instanceof ApiError && failure.status >= 400 && failure.status < 500
