import type { TeamRole, TeamSport, TeamVisibility } from '@/rules'

/** GET /teams: those that the person who asks is in, is asked into, or has asked to join. */
export type MyTeams = {
  teams: MyTeam[]
  invites: TeamInvite[]
  requests: { memberId: string; team: { id: string; name: string } }[]
}

export type TeamInvite = {
  memberId: string
  team: { name: string }
  invitedBy?: string
  role: TeamRole
}

export type MyTeam = {
  id: string
  name: string
  sport: TeamSport
  memberCount: number
  myRole: TeamRole
  visibility: TeamVisibility
}

/** GET /teams/{id} */
export type Team = {
  id: string
  name: string
  /** Null for those who aren't in it. */
  myRole: TeamRole | null
  myMemberId: string | null
  members: TeamMember[]
}

export type TeamMember = {
  id: string
  name: string
  /** Lower case, without "@"; of those with an account. */
  handle?: string
  role: TeamRole
  status: 'active' | 'invited'
  /** Has an account, and so can be asked to pay. */
  isUser: boolean
  jerseyNumber: number | null
  injuredUntil?: string | null
}

type Side = { id: string; name: string }

/** Two teams that meet, or one that looks for another: GET /challenges/{id}. */
export type Challenge = {
  challenger: Side
  /** Null while an open challenge has no opponent. */
  challenged: Side | null
  /** Who pays for the pitch: "fifty_fifty", "challenger_pays", "challenged_pays", or anything else. */
  costSplit: string
}
