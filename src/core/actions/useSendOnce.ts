import { useRef } from 'react'

import { inTime } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'
import { wishFor, type Wish } from '@/core/api/wishes'

/** Nobody waits longer to be told of a failure that is only looked into. */
const LOOK_MS = 5000

type Sending<Reply, Found> = {
  /** Tells it from others: the same once more is sent again. */
  what: string | object
  /** What makes something new, or moves money, goes by `postOnce` with this wish. */
  send: (wish: Wish) => Promise<Reply>
  /** How the server refuses what it has taken before. */
  twice?: readonly string[]
  /** For what the server would take again: looks for what has become of it, if it has arrived. */
  find?: () => Promise<Found | false | undefined>
}

/**
 * Sends something once, whatever becomes of the answers. Gives the reply. When only that got lost,
 * it gives what was found instead, or null where the server just said that it has it already.
 */
export function useSendOnce() {
  const unanswered = useRef<Sending<unknown, unknown> & { wish: Wish }>(undefined)
  return async <Reply, Found = never>(
    sending: Sending<Reply, Found>,
  ): Promise<Reply | Found | null> => {
    const last = unanswered.current
    const earlier =
      JSON.stringify(last?.what) === JSON.stringify(sending.what)
        ? (last as typeof sending & { wish: Wish })
        : undefined
    // The first try knows best what was there before it.
    const tried = earlier ?? { ...sending, wish: wishFor(sending.what) }
    const { twice = [], find = async () => undefined, wish } = tried
    const settled = <Outcome>(outcome: Outcome) => {
      unanswered.current = undefined
      void wish.settle()
      return outcome
    }
    const arrived = earlier && (await find())
    if (arrived) return settled(arrived)
    unanswered.current = undefined
    try {
      return settled(await sending.send(wish))
    } catch (failure) {
      if (earlier && twice.some((code) => isRefusal(failure, code))) return null
      if (isRefusal(failure)) throw failure
      unanswered.current = tried
      const found = await inTime(find(), LOOK_MS).catch(() => undefined)
      if (!found) throw failure
      return settled(found)
    }
  }
}
