import { useMutation } from '@tanstack/react-query'
import { useRef } from 'react'

import { isRefusal } from '@/core/api/refusal'

/** A code in view is read several times a second. */
const OUT_OF_VIEW_MS = 1000
/** A camera that was paused needs longer for its first reading. */
const OUT_OF_VIEW_AFTER_PAUSE_MS = 2000

type CodeCheckOptions<Reply> = {
  /**
   * Asks the server whether to let somebody in. `wasLost`: an earlier answer for this code got lost
   * on its way, so they may be in already.
   */
  ask: (code: string, wasLost: boolean) => Promise<Reply>
  /** The same for all codes of one ticket, where they change. */
  idOf?: (code: string) => string
  /** The camera reads on while an answer is shown. */
  readsOn?: boolean
  onSuccess: (reply: Reply) => void
  onError: () => void
}

/** Asks about each code that a camera reads, once and one at a time. */
export function useCodeCheck<Reply>({
  ask,
  idOf = String,
  readsOn = false,
  onSuccess,
  onError,
}: CodeCheckOptions<Reply>) {
  /** Codes whose answers got lost. */
  const unanswered = useRef(new Set<string>())
  // The state of a request is only drawn later, when the same code has been read several times.
  const asking = useRef(false)
  const last = useRef({ id: '', seenAt: 0, isShown: false, isIn: false })

  const check = useMutation({
    mutationFn: async (code: string) => {
      const id = idOf(code)
      const wasLost = unanswered.current.delete(id)
      return ask(code, wasLost).catch((failure: unknown) => {
        if (!isRefusal(failure)) unanswered.current.add(id)
        throw failure
      })
    },
    onSuccess,
    onError,
    onSettled: () => {
      asking.current = false
    },
  })

  const read = (code: string) => {
    const id = idOf(code)
    const now = Date.now()
    const { seenAt, isShown, isIn } = last.current
    const isLast = id === last.current.id
    if (isLast) last.current.seenAt = now
    // Once somebody is in, their code would only be refused as used until they take it away.
    const outOfView = readsOn ? OUT_OF_VIEW_MS : OUT_OF_VIEW_AFTER_PAUSE_MS
    const isKnown = isLast && (isShown || (isIn && now - seenAt < outOfView))
    if (asking.current || isKnown) return
    asking.current = true
    last.current = { id, seenAt: now, isShown: true, isIn: false }
    check.mutate(code)
  }

  /** Puts the answer away. Whoever was refused may show the same code again at once. */
  const next = () => {
    // Its answer is still to be seen.
    if (asking.current) return
    Object.assign(last.current, { isShown: false, isIn: check.isSuccess })
    if (!readsOn) last.current.seenAt = Date.now()
    check.reset()
  }

  return { check, read, next }
}
