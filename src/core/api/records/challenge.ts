import type {
  InsuranceTier,
  ListingCategory,
  LocationPreference,
  ScoreBand,
  TeamSport,
} from '@/rules'

import type { TeamRecord } from './team'

type Side = { id: string; name: string }

export type ChallengeStatus =
  /** For any team, and collecting those that would like to play. */
  | 'open'
  /** Waits for the answer of the side whose move it is. */
  | 'pending'
  /** A time is agreed, and a pitch still to be found. */
  | 'accepted'
  | 'booked'
  | 'completed'
  | 'declined'
  | 'expired'
  | 'cancelled'

/** A time that a team offers, or both have agreed on. */
export type Slot = { start: string; end: string }

/** Two teams that meet, or one that looks for another: GET /challenges/{id}. */
export type Challenge = {
  id: string
  /** One names its opponent, the other is for any team of the sport. */
  type: 'direct' | 'open'
  status: ChallengeStatus
  sport: TeamSport
  format: string
  challenger: Side
  /** Null while an open challenge has no opponent. */
  challenged: Side | null
  /** Of whoever asks, as are the next five. */
  myTeamId: string | null
  isMine: boolean
  myTurn: boolean
  /** May answer, cancel and book for their team. */
  canAct: boolean
  canExpressInterest: boolean
  myInterestTeamIds: string[]
  interests: { teamId: string; name: string; handle: string; message?: string | null }[]
  interestCount: number
  /** Of the proposal that stands: one to three. */
  slots: Slot[]
  agreedStart: string | null
  agreedEnd: string | null
  /** It lapses then, if no time is agreed. */
  expiresAt: string
  countersLeft: number
  /** Who pays for the pitch: one of `COST_SPLITS`, or what this build doesn't know. */
  costSplit: string
  locationPreference: LocationPreference
  preferredArea: string | null
  message: string | null
  /** There from the moment a time is agreed. */
  matchId: string | null
  /** Where they play, once that is paid for. Null for onlookers. */
  pitch: {
    title: string
    /** The team that has booked it. */
    teamId: string | null
    /** Null for whoever didn’t book it, and can’t cancel it. */
    bookingId: string | null
  } | null
  result: { homeTeamId: string; home: number; away: number } | null
  headToHead: { fromChallenger: TeamRecord } | null
  challengerBand: ScoreBand | null
  /** Only for the team that has declined. */
  declineReason: string | null
  /** What both have done so far, each step in the server's words. */
  history: { at: string; byTeamId: string; action: string; slots?: Slot[] }[]
}

/** A place that is free at the agreed time, with its prices as a list has them. */
export type ChallengePitch = {
  id: string
  title: string
  category: ListingCategory
  addressText: string | null
  /** Null when nobody knows where the person is. */
  distanceM: number | null
  /** Where the two teams would like to play. */
  preferred: boolean
  price_per_hour: number | null
  price_per_day: number | null
  insurance_tier: InsuranceTier | null
}

/** GET /challenges?team_id=…, as that team sees them. */
export type TeamChallenges = Record<
  'received' | 'upcoming' | 'sent' | 'interested' | 'history',
  Challenge[]
>
