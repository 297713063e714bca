import type { PickupPostType, PickupWhen, SkillLevel, TeamSport } from '@/rules'

/** A game that needs players, or a player who looks for a game, as a post on the wall shows it. */
export type PickupSummary = {
  id: string
  type: PickupPostType
  sport: TeamSport
  teamName: string | null
  /** Still takes answers. */
  open: boolean
  spotsLeft: number
  format: string | null
  eventAt: string | null
  whenNeeded: PickupWhen
  area: string | null
}

export type AnswerStatus = 'pending' | 'accepted' | 'declined' | 'withdrawn'

/** GET /pickup/{id} */
export type PickupPost = {
  id: string
  type: PickupPostType
  /** "active" while it takes answers; else a word that says why it doesn't. */
  status: string
  sport: TeamSport
  format: string | null
  team: { id: string; name: string } | null
  poster: { name: string; handle?: string; /** In words: "Trusted". */ bandLabel: string }
  isOwner: boolean
  positions: string[]
  playersNeeded: number
  playersFilled: number
  whenNeeded: PickupWhen
  /** Kick-off, where it is known. */
  eventAt: string | null
  area: string | null
  skillLevel: SkillLevel | null
  /** In cents. */
  feePerPlayer: number | null
  booking: { listing: { id: string; title: string } } | null
  message: string | null
  expiresAt: string
  /** What became of the answer of whoever asks. */
  myApplication?: AnswerStatus
  pendingApplications: number
  /** Only in the reply for one post. */
  applications?: PickupApplication[]
}

/** A player who asks to join a team's game, or a team that invites a player. */
export type PickupApplication = {
  id: string
  mine: boolean
  status: AnswerStatus
  message: string | null
  player: {
    name: string
    handle?: string
    bandLabel: string
    stats: { apps: number; goals: number; assists: number; mvps: number }
  } | null
  team: { id: string; name: string; handle: string } | null
  joinedTeam: { id: string; name: string } | null
  /** The fee by M-Pesa has reached the captain. */
  feePaid: boolean
}

/** GET /pickup/mine */
export type MyPickups = {
  posts: PickupPost[]
  applications: { id: string; status: AnswerStatus; post: PickupPost }[]
}

/** What a player tells captains of themselves: GET /free-agent, which is empty without one. */
export type FreeAgentCard = {
  /** Captains find it. */
  discoverable: boolean
  sports: TeamSport[]
  positions: string[]
  areas: string[]
  skillLevel: SkillLevel | null
  availability: string | null
  bio: string | null
}

/** The same as captains see it: an item of GET /free-agents. */
export type FreeAgent = Omit<FreeAgentCard, 'discoverable'> & {
  userId: string
  /** "Grace M." */
  name: string
  bandLabel: string
  stats: { apps: number; goals: number; assists: number; mvps: number }
}
