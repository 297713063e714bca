import { inTime } from '@/core/api/client'
import type { Match } from '@/core/api/records/match'
import { readMatch } from '@/entities/match/queries'

/** Nobody waits longer to be told of a failure that is only looked into. */
const LOOK_MS = 5000

/** Something that a captain or a player does to a match. To do it twice changes nothing. */
export type Step = {
  send: () => Promise<unknown>
  /** Whether the match shows it. */
  isDone: (match: Match) => boolean
}

/**
 * Does it. After a failure, the match tells whether only the answer got lost, or whether the other
 * captain was quicker: then it is done all the same.
 */
export async function take(matchId: string, { send, isDone }: Step) {
  try {
    await send()
  } catch (failure) {
    const match = await inTime(readMatch(matchId), LOOK_MS).catch(() => undefined)
    if (!match || !isDone(match)) throw failure
  }
}
