import { useQueryClient, type QueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { inTime } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Match } from '@/core/api/records/match'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { matchQuery, readMatch } from '@/entities/match/queries'

/** Something that a captain or a player does to a match. */
export type Step = {
  send: () => Promise<unknown>
  /** Whether the match shows it. For all that changes nothing when it is done twice. */
  isDone?: (match: Match) => boolean
}

/** Nobody waits longer to be told of a failure that is only looked into. */
const LOOK_MS = 5000
/** Nor for a page to show what is done already. */
const SHOW_MS = 3000

/**
 * Does it. After a failure, the match tells whether only the answer got lost, or whether the other
 * captain was quicker: then it is done all the same.
 */
async function take(matchId: string, { send, isDone }: Step) {
  try {
    await send()
  } catch (failure) {
    const match = isDone && (await inTime(readMatch(matchId), LOOK_MS).catch(() => undefined))
    if (!match || !isDone(match)) throw failure
  }
}

/** On a poor line, the match itself comes first, and other screens when they can. */
async function showNews(client: QueryClient, matchId: string) {
  void refresh(client, 'match', matchId)
  const match = { queryKey: matchQuery(matchId).queryKey, exact: true, type: 'active' } as const
  await inTime(client.refetchQueries(match, { cancelRefetch: false }), SHOW_MS).catch(() => {})
}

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

  /** `after` comes once it is to be seen. Gives what went wrong instead, if anything did. */
  const run = async (name: string, step: Step, after?: () => void): Promise<string | undefined> => {
    if (names.current.has(name)) return
    let problem: string | undefined
    names.current.add(name)
    setRunning([...names.current])
    setError(undefined)
    try {
      await take(matchId, step)
      haptics.success()
      await showNews(client, matchId)
      after?.()
    } catch (failure) {
      haptics.error()
      problem = errorMessage(failure)
      setError(problem)
      void refresh(client, 'match', matchId)
    }
    names.current.delete(name)
    setRunning([...names.current])
    return problem
  }

  return {
    run,
    error,
    clearError: () => setError(undefined),
    isRunning: (name: string) => running.includes(name),
  }
}

export type Steps = ReturnType<typeof useSteps>
