import { useRef } from 'react'

import { api, needReply } from '@/core/api/client'
import type { CurrentUser } from '@/core/api/records/user'
import { isRefusal } from '@/core/api/refusal'

import { useAuth } from './AuthProvider'

type Form = Record<string, string | undefined>

const askForToken = async (path: string, body: Form) =>
  (await needReply(api<{ firebase_custom_token: string }>('POST', path, body)))
    .firebase_custom_token

/**
 * Sends a form that ends in a sign-in, and signs in with the token that comes back.
 *
 * The server takes a one-time code only once. So when all was accepted and just the sign-in
 * failed, sending the same form again repeats only that.
 */
export function useSignInWith() {
  const { signIn } = useAuth()
  const accepted = useRef({ form: '', token: '' })
  /** The form whose answer got lost. The server may have done all that it asks for. */
  const unanswered = useRef('')

  const send = async (form: string, path: string, body: Form) => {
    const mayBeDone = unanswered.current === form
    unanswered.current = ''
    try {
      return await askForToken(path, body)
    } catch (failure) {
      if (!isRefusal(failure)) unanswered.current = form
      const { password, phone, identifier = phone } = body
      if (!mayBeDone || !password || !isRefusal(failure)) throw failure
      // Refused because it is done already? Then the new password tells.
      return askForToken('/auth/login', { identifier, password }).catch(() => {
        throw failure
      })
    }
  }

  return async (path: string, body: Form): Promise<CurrentUser> => {
    const form = path + JSON.stringify(body)
    if (accepted.current.form !== form) {
      accepted.current = { form, token: await send(form, path, body) }
    }
    return signIn(accepted.current.token)
  }
}
