import { useRef, useState } from 'react'

import { errorMessage } from '@/core/api/errorMessage'
import { isRefusal } from '@/core/api/refusal'

/** Runs what a screen's buttons start: one thing at a time, with its failure in words. */
export function useAction() {
  // The state below is only drawn later: two presses at once would both find it off.
  const running = useRef(false)
  const [busy, setBusy] = useState(false)
  const [failure, setFailure] = useState<{ reason: unknown }>()
  /** The page shows already how it went, though no answer has come. */
  const isOutcomeKnown = useRef(false)
  const lastAbout = useRef<symbol>(undefined)

  /** `about` tells the things on a page apart that share this. */
  const run = async (work: () => Promise<void>, about?: symbol) => {
    if (running.current) return
    running.current = true
    lastAbout.current = about
    setBusy(true)
    setFailure(undefined)
    isOutcomeKnown.current = false
    await work().catch((reason: unknown) => {
      if (isRefusal(reason) || !isOutcomeKnown.current) setFailure({ reason })
    })
    running.current = false
    setBusy(false)
  }

  return {
    run,
    busy,
    /** What the person is told of the last failure. */
    error: failure && errorMessage(failure.reason),
    /** The last failure itself, for screens that offer a way out of it. */
    failure: failure?.reason,
    clearError: () => setFailure(undefined),
    /**
     * The page shows what has become of `about`. If the last press was about that, nobody needs to read
     * “No connection” any more: it goes, or doesn't come up.
     */
    knowOutcome: (about?: symbol) => {
      if (lastAbout.current !== about) return
      isOutcomeKnown.current = true
      setFailure((now) => (isRefusal(now?.reason) ? now : undefined))
    },
  }
}
