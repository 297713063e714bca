import type { Challenge, Slot } from '@/core/api/records/challenge'

export type Step = { at: number; byTeamId: string; action: string; slots?: Slot[] }

/**
 * A challenge as the server keeps it. How it stands isn't kept: that follows from the clock and,
 * once a time is agreed, from its match and the pitch of that.
 */
export type StoredChallenge = Pick<
  Challenge,
  | 'id'
  | 'type'
  | 'sport'
  | 'format'
  | 'challenger'
  | 'challenged'
  | 'costSplit'
  | 'locationPreference'
  | 'preferredArea'
  | 'message'
  | 'slots'
> & {
  /** Whose times these are: it is for the others to answer. */
  proposedBy: string
  /** By when, unless the last of these times comes first. */
  answerBy: number
  counters: number
  /** Teams that would like to play, with what they say, by their ids. */
  interests: Map<string, string | null>
  /** It holds the agreed time, the pitch and the result. Null until there is one. */
  matchId: string | null
  /** How long they have agreed to play. */
  lengthMs: number
  /** How it ended before anything was agreed, or after all. */
  ending: { status: 'declined' | 'cancelled'; byTeamId: string; reason: string | null } | null
  /** Both sides know of its pitch, and are to hear when that is gone. */
  isPitchTold: boolean
  history: Step[]
}
