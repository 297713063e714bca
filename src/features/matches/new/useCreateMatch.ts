import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, needReply, postOnce } from '@/core/api/client'
import type { Match, MatchSummary } from '@/core/api/records/match'
import { readMatch } from '@/entities/match/queries'
import { normalizeTeamHandle } from '@/rules'

type NewMatch = {
  /** By handle as typed, or by the name of a team that isn’t on ZUVO. */
  opponent: { handle: string } | { name: string }
  bookingId?: string
  scheduledAt: Date
}

/** Sets up a match once, whatever becomes of the answer. Gives its id. */
export function useCreateMatch(teamId: string) {
  const sendOnce = useSendOnce(`match ${teamId}`)
  return async ({ opponent, bookingId, scheduledAt }: NewMatch): Promise<string> => {
    const path = at`/teams/${teamId}/matches`
    const isIt = ({ status, home, away, opponentName, scheduledAt: start }: MatchSummary) =>
      status === 'scheduled' &&
      home.id === teamId &&
      Date.parse(start) === scheduledAt.getTime() &&
      ('handle' in opponent
        ? away?.handle === normalizeTeamHandle(opponent.handle)
        : opponentName === opponent.name)
    const body = {
      ...('handle' in opponent
        ? { opponent_handle: opponent.handle }
        : { opponent_name: opponent.name }),
      ...(bookingId ? { booking_id: bookingId } : { scheduled_at: scheduledAt.toISOString() }),
    }
    const match = await sendOnce({
      what: body,
      send: (wish) => needReply(postOnce<Match>(path, body, wish)),
      find: async () => (await needReply(api<MatchSummary[]>('GET', path))).find(isIt),
      isOver: async ({ id }) => (await readMatch(id)).status === 'cancelled',
    })
    return match.id
  }
}
