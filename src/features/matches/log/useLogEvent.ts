import { useSendOnce } from '@/core/actions/useSendOnce'
import { at, postOnce } from '@/core/api/client'
import type { Match, MatchEvent } from '@/core/api/records/match'
import { readMatch } from '@/entities/match/queries'

import { bodyOf, type Draft } from './draft'

/**
 * Writes an event into the log, once: when an answer gets lost, the log tells whether it has arrived.
 */
export function useLogEvent({ id, events, squads }: Match) {
  const sendOnce = useSendOnce()
  return (draft: Draft) => {
    const known = new Set(events.map((event) => event.id))
    const nameOf = (memberId: string | null) =>
      squads[draft.side].find((player) => player.memberId === memberId)?.name ?? null
    const isIt = (event: MatchEvent) =>
      !known.has(event.id) &&
      event.type === draft.type &&
      event.side === draft.side &&
      event.minute === (draft.minute === '' ? null : Number(draft.minute)) &&
      event.name === nameOf(draft.player) &&
      event.relatedName === nameOf(draft.related)

    const body = bodyOf(draft)
    return sendOnce({
      what: body,
      send: (wish) => postOnce(at`/matches/${id}/events`, body, wish),
      find: async () => (await readMatch(id)).events.some(isIt),
    })
  }
}
