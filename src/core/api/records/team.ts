import type { PollResponse, TeamRole, TeamSport, TeamVisibility } from '@/rules'

import type { Booking } from './booking'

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
  /** Lower case, without "@". */
  handle: string
  sport: TeamSport
  /** One of its sport's: "5-a-side". */
  format: string
  homeArea: string | null
  visibility: TeamVisibility
  /** Null for those who aren't in it. */
  myRole: TeamRole | null
  myMemberId: string | null
  /** Whoever isn't in it may have been asked in, or have asked. */
  myRequest: TeamRequest | null
  acceptsRequests: boolean
  /** Open invitations take a place, too. */
  seatsUsed: number
  maxMembers: number
  record: TeamRecord
  /** How well its people score on average, in words. */
  teamBand: string | null
  /** What can't be changed now, and why. */
  editLocks?: Partial<Record<'handle' | 'sport' | 'format', { reason: string } | null>>
  /** As far as whoever asks may see them. */
  members: TeamMember[]
  /** For those who manage the squad; nobody else gets any. */
  requests: JoinRequest[]
}

export type TeamRequest = {
  status: 'invited' | 'requested'
  memberId: string
  requestedAt: string | null
}

/** From results that both sides stand by. */
export type TeamRecord = {
  played: number
  won: number
  drawn: number
  lost: number
  goalsFor: number
  goalsAgainst: number
}

export type JoinRequest = {
  id: string
  name: string
  band: string | null
  note: string | null
  requestedAt: string
}

/** Somebody’s place in a team. */
export type TeamMember = {
  id: string
  name: string
  /** Lower case, without "@"; of those with an account. */
  handle?: string
  avatar: string | null
  role: TeamRole
  status: 'active' | 'invited'
  /** Has an account, and so can be asked to pay. */
  isUser: boolean
  jerseyNumber: number | null
  /** One of the sport's, or their own words. */
  position: string | null
  injuredUntil: string | null
  inviteExpiresAt: string | null
  stats: PlayerStats
}

/** From results that both sides stand by. */
export type PlayerStats = {
  /** Matches at which they checked in. */
  apps: number
  goals: number
  assists: number
  mvps: number
  yellows: number
  reds: number
}

/** An item of GET /teams/{id}/bookings: the next first, then those of the last week. */
export type BookingForTeam = Pick<
  Booking,
  'id' | 'status' | 'startDatetime' | 'endDatetime' | 'bookingRef'
> & { listing: { title: string; addressText?: string | null } | null }

/** An item of GET /teams/{id}/polls: who will play in a game. */
export type Poll = {
  id: string
  title: string
  eventAt: string
  /** The booking that it came with. */
  booking: { bookingRef: string } | null
  /** Answers are taken until kick-off. */
  open: boolean
  myResponse: PollResponse | null
  tally: {
    available: number
    maybe: number
    unavailable: number
    noResponse: number
    /** Null when the format names no number of players. */
    enough: boolean | null
  }
  responses: {
    memberId: string
    name: string
    jerseyNumber: number | null
    response: PollResponse
  }[]
}

/** An item of GET /teams/discover: a team that people may ask to join. */
export type TeamDiscoveryItem = {
  id: string
  name: string
  handle: string
  format: string
  homeArea: string | null
  /** Players in the squad. */
  members: number
  record: Pick<TeamRecord, 'played' | 'won' | 'drawn' | 'lost'>
  bandLabel: string
  captain: string | null
  /** How whoever asks stands to it. */
  myStatus: 'member' | 'requested' | 'invited' | null
  /** No place is free in its squad. */
  full: boolean
}
