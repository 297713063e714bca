import { useRef } from 'react'

import { isRefusal } from '@/core/api/refusal'

type Sending<Reply> = {
  /** Tells it from others: the same once more is sent again. */
  what: string | object
  send: () => Promise<Reply>
  /** How the server refuses what it has taken before. */
  twice?: readonly string[]
  /** For what the server would take again: looks whether it has arrived. */
  isThere?: () => Promise<boolean>
}

/**
 * Sends something once, whatever becomes of the answers. Gives the reply, or null when the server
 * had it already and only its answer got lost.
 */
export function useSendOnce() {
  const unanswered = useRef<Sending<unknown>>(undefined)
  return async <Reply>(sending: Sending<Reply>): Promise<Reply | null> => {
    const last = unanswered.current
    const earlier = JSON.stringify(last?.what) === JSON.stringify(sending.what) ? last : undefined
    // The first try knows best what was there before it.
    const { twice = [], isThere } = earlier ?? sending
    if (earlier && (await isThere?.())) {
      unanswered.current = undefined
      return null
    }
    unanswered.current = undefined
    try {
      return await sending.send()
    } catch (failure) {
      if (earlier && twice.some((code) => isRefusal(failure, code))) return null
      if (isRefusal(failure)) throw failure
      if (await isThere?.().catch(() => false)) return null
      unanswered.current = earlier ?? sending
      throw failure
    }
  }
}
