import { useRef } from 'react'

import { isRefusal } from '@/core/api/refusal'

type Message = {
  /** The same body once more is the same message. */
  body: object
  send: () => Promise<unknown>
  /** Looks whether it has arrived. */
  isThere: () => Promise<boolean>
}

/** Sends something once, whatever becomes of the answers: looks for it before it is sent again. */
export function useSendOnce() {
  const unanswered = useRef<Message>(undefined)
  return async (message: Message) => {
    const earlier = unanswered.current
    const isAgain = earlier && JSON.stringify(earlier.body) === JSON.stringify(message.body)
    const { send, isThere } = isAgain ? earlier : message
    if (!isAgain || !(await isThere())) {
      try {
        await send()
      } catch (failure) {
        unanswered.current = isAgain ? earlier : message
        if (isRefusal(failure) || !(await isThere().catch(() => false))) throw failure
      }
    }
    unanswered.current = undefined
  }
}
