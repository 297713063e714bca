import type { Team, TeamMember } from '@/core/api/records/team'
import type { PollResponse } from '@/rules'

/** Somebody’s place in a team. What they have done in matches is counted, not kept. */
export type StoredMember = Pick<
  TeamMember,
  'id' | 'role' | 'status' | 'jerseyNumber' | 'position'
> & {
  /** Null without an account, and until an invitation by phone is taken up. */
  personId: string | null
  /** Of somebody without an account; others go by that of theirs. */
  name: string
  /** By which they were invited. */
  phone?: string
  invitedAt?: number
  invitedBy?: string
}

export type StoredPoll = {
  id: string
  title: string
  eventAt: number
  bookingId: string | null
  /** Called off with its booking. */
  isClosed: boolean
  /** By their places in the team. */
  answers: Map<string, PollResponse>
}

export type StoredTeam = Pick<
  Team,
  'id' | 'name' | 'handle' | 'sport' | 'format' | 'homeArea' | 'visibility'
> & {
  members: StoredMember[]
  /** Who would like to play for them, by their ids. */
  requests: Map<string, { id: string; note: string | null; at: number }>
  /** When somebody was turned down, by their ids. */
  turnedDown: Map<string, number>
  /** Whose place has ended, by their ids. Those taken out come back only when they are invited. */
  former: Map<string, { place: StoredMember; isTakenOut: boolean }>
  polls: StoredPoll[]
  handleChangedAt: number | null
  /** Earlier ones still lead to the team, and nobody else gets them. */
  formerHandles: string[]
}
