import { useRef, useState } from 'react'

import { ApiError } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'

/**
 * Besides the server, the session and the phone's own sign-in services may fail, with texts that
 * are meant for the person.
 */
const problemOf = (failure: unknown): string =>
  failure instanceof Error && !(failure instanceof ApiError)
    ? failure.message
    : errorMessage(failure)

/** Runs what a form's buttons start: one thing at a time, with its failure in words. */
export function useSubmit() {
  // The state below is only drawn later: two presses at once would both find it off.
  const running = useRef(false)
  const [busy, setBusy] = useState(false)
  const [error, setError] = useState<string>()

  const submit = async (work: () => Promise<void>) => {
    if (running.current) return
    running.current = true
    setBusy(true)
    setError(undefined)
    await work().catch((failure: unknown) => setError(problemOf(failure)))
    running.current = false
    setBusy(false)
  }

  return { busy, error, clearError: () => setError(undefined), submit }
}
