import type { FormLetter, MatchScore, PrizeSplit, TeamSport } from '@/rules'

import type { MatchStatus } from './match'
import type { TeamRecord } from './team'

export type LeagueStatus = 'registration' | 'active' | 'completed' | 'cancelled'

/** An item of GET /leagues. */
export type LeagueSummary = {
  id: string
  name: string
  /** Lower case, without "@". */
  handle: string
  sport: TeamSport
  format: string
  seasonName?: string | null
  status: LeagueStatus
  /** The weekday of all matches; 0 is Sunday. */
  matchDay: number
  /** "19:00", in Nairobi. */
  matchTime: string
  maxTeams: number
  teamCount?: number
  seasonStart: string
  registrationDeadline: string
}

/** GET /leagues/{id} */
export type League = LeagueSummary & {
  /** Teams may ask to join. */
  registrationOpen: boolean
  /** Of each team, in cents; 0 is free. */
  entryFee: number
  paidTeams?: number
  isOrganiser: boolean
  myTeamIds: string[]
  myTeams: MyLeagueTeam[]
  teams: LeagueTeam[]
  /** Teams that have asked to join, and those that the organiser has asked. */
  requests: (LeagueTeam & { rowId: string })[]
  invites: (LeagueTeam & { rowId: string })[]
  prize: LeaguePrize | null
  fixtures: Fixture[]
  standings: Standing[]
  topScorers: { memberId: string; name: string; team: string; goals: number }[]
}

export type LeagueTeam = {
  id: string
  name: string
  handle: string
  members: number
  record: Pick<TeamRecord, 'played' | 'won' | 'drawn' | 'lost'>
  captain?: string | null
  /** To the organiser. */
  message?: string | null
  feePaid?: boolean
}

/** A team of whoever asks, and how it stands to the league. */
export type MyLeagueTeam = {
  id: string
  name: string
  format: string
  state: 'eligible' | 'declined_can_retry' | 'requested' | 'invited' | 'approved' | 'mismatch'
  feeDue: boolean
  feePaid: boolean
  /** They may act for the team. */
  manager: boolean
  /** Why it stands so. */
  reason?: string | null
}

export type LeaguePrize = {
  /** The pot, in cents. */
  amount: number
  paidAt: string | null
  payouts: { place: number; teamName: string; amount: number }[]
  /** What each place would win now. */
  preview?: { places: number[]; split?: PrizeSplit }
  commissionBps: number
}

export type Fixture = {
  id: string
  /** Counts from 1. */
  round: number
  matchId: string
  status: MatchStatus
  /** It was called off, or nobody came. */
  notPlayed: boolean
  scheduledAt: string
  home: { id: string; name: string }
  away: { id: string; name: string }
  score: MatchScore | null
}

export type Standing = {
  teamId: string
  position: number
  name: string
  /** The latest result first. */
  form: FormLetter[]
  played: number
  won: number
  drawn: number
  lost: number
  goalDifference: number
  points: number
}
