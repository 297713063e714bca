import { useEffect, useRef, useState } from 'react'

import { inTime } from '@/core/api/client'
import { randomHex } from '@/core/api/deviceId'
import { isRefusal } from '@/core/api/refusal'
import { endWish, openWish, type Wish } from '@/core/api/wishes'
import { MINUTE_MS } from '@/rules'

/** Nobody waits longer to be told of a failure that is only looked into. */
const LOOK_MS = 5000

type Sending<Reply, Found> = {
  /** What people want to send. The same once more is another try; anything else begins anew. */
  what: string | object
  /** What makes something new goes by `postOnce`, with this wish. */
  send: (wish: Wish) => Promise<Reply>
  /**
   * Looks whether it has arrived, where no answer has: not every server knows keys. It mustn't take
   * something older for it: what has come of this is from `since` or later.
   */
  find?: (since: number) => Promise<Found | false | undefined>
  /** For what others can undo within minutes: whether what an earlier answer tells of is over. */
  isOver?: (reply: Reply) => boolean | Promise<boolean>
}

/**
 * Sends something once, whatever becomes of the answers. Gives the reply, or what was found where only
 * that got lost.
 *
 * `place` names the form, so that leaving it or a restart makes no second one: "match" and the team's
 * id. There is none where people want the same again within minutes, as with a goal.
 *
 * Whoever has left the form doesn't know how it went, and may press again there. Where money leaves,
 * that goes for a covered form, too: `hears` is that of `useWhenInFront`.
 */
export function useSendOnce(place?: string, hears?: (end: () => void) => void) {
  const [unnamed] = useState(randomHex)
  const here = place ?? unnamed
  const isLeft = useRef(false)
  useEffect(() => {
    isLeft.current = false
    return () => {
      isLeft.current = true
    }
  }, [])
  const firstTry = useRef<Sending<unknown, unknown>>(undefined)

  return async <Reply, Found = never>(sending: Sending<Reply, Found>): Promise<Reply | Found> => {
    const { what, send, isOver } = sending
    const { key, at, isAgain } = await openWish(here, what)
    if (!isAgain) firstTry.current = sending as Sending<unknown, unknown>
    // Its `find` knows what was there before anything was sent. After leaving, there is only the new one.
    const first = (firstTry.current ?? sending) as typeof sending
    // The app knows the server's time to the minute.
    const find = async () => first.find?.(at - MINUTE_MS)
    const end = () => void endWish(here, key)
    const whenHeard = (run: () => void) => {
      if (hears) hears(run)
      else if (!isLeft.current) run()
    }
    const settled = <Outcome>(outcome: Outcome) => {
      whenHeard(end)
      return outcome
    }

    const arrived = isAgain && (await find())
    if (arrived) return settled(arrived)
    try {
      // Only an answer that the server repeats can be over.
      const wish = { place: here, what, isOver: isAgain ? isOver : undefined, whenHeard }
      return settled(await send(wish))
    } catch (failure) {
      if (isRefusal(failure)) {
        end()
        throw failure
      }
      const found = await inTime(find(), LOOK_MS).catch(() => undefined)
      if (!found) throw failure
      return settled(found)
    }
  }
}
