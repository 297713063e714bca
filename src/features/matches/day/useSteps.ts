import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { errorMessage } from '@/core/api/errorMessage'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'

import { take, type Step } from '../step'

/**
 * Runs what is done on match day. Several things can be on their way at once, each under a name of
 * its own: players come in faster than a poor line answers.
 */
export function useSteps(matchId: string) {
  const client = useQueryClient()
  // The state below is only drawn later: two presses at once would both find nothing running.
  const names = useRef(new Set<string>())
  const [running, setRunning] = useState<readonly string[]>([])
  const [error, setError] = useState<string>()

  /** `after` comes once the open screens show it, and not after a failure. */
  const run = async (name: string, step: Step, after?: () => void) => {
    if (names.current.has(name)) return
    names.current.add(name)
    setRunning([...names.current])
    setError(undefined)
    try {
      await take(matchId, step)
      haptics.success()
      await refresh(client, 'match', matchId)
      after?.()
    } catch (failure) {
      setError(errorMessage(failure))
      void refresh(client, 'match', matchId)
    }
    names.current.delete(name)
    setRunning([...names.current])
  }

  return { run, error, isRunning: (name: string) => running.includes(name) }
}

export type Steps = ReturnType<typeof useSteps>
