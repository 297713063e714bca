import type { AnswerStatus, FreeAgentCard, PickupPost } from '@/core/api/records/pickup'

/** A player who asks to join a game, or a captain who asks a player into their team. */
export type StoredAnswer = {
  id: string
  personId: string
  /** The team that invites; null for a player. */
  teamId: string | null
  message: string | null
  status: AnswerStatus
}

export type StoredPickup = Pick<
  PickupPost,
  | 'id'
  | 'type'
  | 'sport'
  | 'positions'
  | 'playersNeeded'
  | 'whenNeeded'
  | 'area'
  | 'skillLevel'
  | 'feePerPlayer'
  | 'message'
> & {
  posterId: string
  /** The team that needs players; null for somebody who needs a team. */
  teamId: string | null
  /** With a pitch, the post closes at kick-off, also when that moves. */
  bookingId: string | null
  /** Without one, it closes then. */
  closesAt: number
  answers: StoredAnswer[]
  /** Why it takes no more answers, in a word. Null while it does. */
  ending: string | null
}

/** What somebody tells captains of themselves, by their id. */
export type StoredCards = Map<string, FreeAgentCard>
