/** Sports teams: who may do what in a squad, what they play, and whether enough are in. */
import { handleForm } from './internal/handleForm'

export const TEAM_ROLES = ['captain', 'vice_captain', 'player', 'substitute', 'guest'] as const
export type TeamRole = (typeof TEAM_ROLES)[number]

/** Edits the team, answers join requests, asks the squad, sets up matches, invites. */
export const canManageSquad = (role?: TeamRole | null): boolean =>
  role === 'captain' || role === 'vice_captain'

/** Also needed to edit another captain or vice-captain, and to delete the team. */
export const canChangeRoles = (role?: TeamRole | null): boolean => role === 'captain'

export const canBookForTeam = canManageSquad

/**
 * Public: anyone finds the team and sees its squad. Semi-open: anyone finds it, members see the
 * squad. Private: by invitation, hidden from search, without wall or challenges.
 */
export const TEAM_VISIBILITY = ['public', 'semi_open', 'private'] as const
export type TeamVisibility = (typeof TEAM_VISIBILITY)[number]

export const acceptsJoinRequests = (visibility: TeamVisibility): boolean =>
  visibility === 'public' || visibility === 'semi_open'

/** "@Red_Lions" is red_lions. Null when it can't be a handle. */
export const normalizeTeamHandle = handleForm

export const TEAM_MAX_MEMBERS = 40
/** An activity's community is a team, too. */
export const COMMUNITY_MAX_MEMBERS = 1_000
export const TEAM_INVITE_TTL_DAYS = 7
export const TEAM_JOIN_REQUEST_TTL_DAYS = 14
/** Days until somebody who was turned down may ask again. */
export const TEAM_JOIN_REQUEST_COOLDOWN_DAYS = 7

/** Characters, the fewest and the most. */
export const TEAM_NAME_LENGTH = [2, 60] as const
/** Characters */
export const TEAM_AREA_MAX = 60
export const TEAM_POSITION_MAX = 30
export const TEAM_POLL_TITLE_MAX = 80
export const TEAM_JOIN_NOTE_MAX = 200

export const TEAM_SPORTS = [
  'football',
  'basketball',
  'tennis',
  'volleyball',
  'netball',
  'rugby',
  'hockey',
  'other',
] as const
export type TeamSport = (typeof TEAM_SPORTS)[number]

/** A form starts with the first one. */
export const SPORT_FORMATS: Record<TeamSport, readonly [string, ...string[]]> = {
  football: ['5-a-side', '6-a-side', '7-a-side', '8-a-side', '11-a-side'],
  basketball: ['3x3', '5v5'],
  tennis: ['singles', 'doubles'],
  volleyball: ['6v6', 'beach 2v2'],
  netball: ['7-a-side'],
  rugby: ['7s', '15s'],
  hockey: ['5-a-side', '11-a-side'],
  other: ['other'],
}

/** Players per side: 5 for "5-a-side", 2 for "beach 2v2". Null when the format doesn't say. */
export function minimumPlayers(format: string): number | null {
  const count = /^\d+/.exec(format)?.[0] ?? /(\d+)v\d/.exec(format)?.[1]
  if (count) return Number(count)
  if (format === 'singles') return 1
  return format === 'doubles' ? 2 : null
}

export const POLL_RESPONSES = ['available', 'unavailable', 'maybe'] as const
export type PollResponse = (typeof POLL_RESPONSES)[number]

/** Who is in. `enough` is null when the format names no number of players. */
export function tallyPoll(responses: readonly PollResponse[], squadSize: number, format: string) {
  const count = (answer: PollResponse) => responses.filter((given) => given === answer).length
  const available = count('available')
  const needed = minimumPlayers(format)
  return {
    available,
    maybe: count('maybe'),
    unavailable: count('unavailable'),
    // Members who answered and then left the squad still count among the responses.
    noResponse: Math.max(0, squadSize - responses.length),
    enough: needed === null ? null : available >= needed,
  }
}
