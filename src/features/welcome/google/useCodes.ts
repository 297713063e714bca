import { useState } from 'react'

import { api } from '@/core/api/client'
import { codeAtHand } from '@/core/api/codeAtHand'
import { isRefusal } from '@/core/api/refusal'

type PhoneReply = {
  /** Only false lets the number pass without a code. */
  code_required?: boolean
  /** The number has an account already, which the Google account will be connected to. */
  links_existing?: boolean
}

/** The codes that prove the number of somebody new, by the token of their sign-up. */
export function useCodes(token: string, phone: string | null) {
  /** The number whose last code serves no more. */
  const [deadAt, setDeadAt] = useState<string | null>(null)
  const [existing, setExisting] = useState<string | null>(null)

  /** Gives whether the number passes without one. */
  const send = async () => {
    try {
      const body = { signup_token: token, phone }
      const reply = await api<PhoneReply>('POST', '/auth/google/phone', body)
      setDeadAt(null)
      if (reply?.links_existing) setExisting(phone)
      return reply?.code_required === false
    } catch (failure) {
      // Perhaps only the answer got lost.
      if (!isRefusal(failure)) setDeadAt(null)
      throw failure
    }
  }

  return {
    linksExisting: phone !== null && phone === existing,
    send,
    /** The same for whoever may have one that still serves. */
    sendFirst: async () => (await (deadAt === phone ? send() : codeAtHand(send()))) ?? false,
    noteDead: () => setDeadAt(phone),
  }
}
