import { useRef } from 'react'

import { isRefusal } from '@/core/api/refusal'

type Sending<Reply> = {
  /** Tells it from others. */
  what: string
  send: () => Promise<Reply>
  /** How the server refuses what it has taken before. */
  twice: readonly string[]
}

/**
 * For what the server takes only once, and refuses from then on. When it refuses what was sent before
 * without an answer, only that answer had got lost: that is no failure, and gives null.
 */
export function useSendAgain() {
  const unanswered = useRef<string>(undefined)
  return async <Reply>({ what, send, twice }: Sending<Reply>): Promise<Reply | null> => {
    const wasSent = unanswered.current === what
    unanswered.current = undefined
    try {
      return await send()
    } catch (failure) {
      if (wasSent && twice.some((code) => isRefusal(failure, code))) return null
      if (!isRefusal(failure)) unanswered.current = what
      throw failure
    }
  }
}
