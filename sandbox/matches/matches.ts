import { DAY_MS, MATCH_DAY_OPENS_MS, MVP_VOTING_MS, type MatchSide } from '@/rules'

import { isCalledOff } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import { kept } from '../kept'
import { seedSeasons } from '../leagues/seed'
import { activeMembers, nameOf, playerFrom, teamWith } from '../teams/teams'
import type { World } from '../world'
import type { StoredMatch, StoredPlayer, StoredSide } from './records'
import { seedMatches } from './seed'

const matchesOf = kept((world) => {
  const matches = [...seedMatches(world), ...seedSeasons(world)]
  return new Map(matches.map((match) => [match.id, match]))
})

/** The latest first. */
export const allMatches = (world: World) =>
  [...matchesOf(world).values()].sort((one, other) => other.scheduledAt - one.scheduledAt)

/** What is due can wait until somebody has asked for a match. */
export const matchesIfMade = (world: World) => [...(matchesOf.ifMade(world)?.values() ?? [])]

export const matchWith = (world: World, id: string) => matchesOf(world).get(id)

export const addMatch = (world: World, match: StoredMatch) =>
  void matchesOf(world).set(match.id, match)

export const SIDES: readonly MatchSide[] = ['home', 'away']
export const otherSide = (side: MatchSide): MatchSide => (side === 'home' ? 'away' : 'home')

export const isOf = ({ home, away }: StoredMatch, teamId: string) =>
  home.id === teamId || away?.id === teamId

export const matchesOfTeam = (world: World, teamId: string) =>
  allMatches(world).filter((match) => isOf(match, teamId))

export const opponentIn = ({ away, opponentName }: StoredMatch) =>
  away?.name ?? opponentName ?? 'Opponent'

/** Until it begins, both teams go by what they are called now. */
export const titleOf = (world: World, match: StoredMatch) =>
  `${sideOf(world, match, 'home')?.name} vs ${sideOf(world, match, 'away')?.name ?? opponentIn(match)}`

// Its time

export const matchDayOpensAt = ({ scheduledAt }: StoredMatch) => scheduledAt - MATCH_DAY_OPENS_MS

/** A match for which nobody has reported a score by then wasn't played. */
const FORGOTTEN_MS = 14 * DAY_MS

export const isForgotten = (
  world: World,
  { status, scheduledAt, reports, final }: StoredMatch,
): boolean =>
  ['scheduled', 'live', 'ended'].includes(status) &&
  !reports.home &&
  !reports.away &&
  !final &&
  world.now() > scheduledAt + FORGOTTEN_MS

/** It holds up whatever needs both teams as they are. */
export const isUnfinished = (world: World, match: StoredMatch): boolean =>
  !['confirmed', 'cancelled'].includes(match.status) && !isForgotten(world, match)

export const votingClosesAt = ({ endedAt, scheduledAt }: StoredMatch) =>
  (endedAt ?? scheduledAt) + MVP_VOTING_MS

// Who plays

/** Whoever is in both squads plays for the home side. */
export function squadOf(world: World, match: StoredMatch, side: MatchSide): StoredPlayer[] {
  const players = playersOf(world, match, side)
  if (side === 'home' || !match.away) return players
  const atHome = new Set(playersOf(world, match, 'home').map(({ personId }) => personId))
  return players.filter(({ personId }) => personId === null || !atHome.has(personId))
}

/** Whom a match has kept, under the names they have today. */
export const keptSquad = (world: World, { squads }: StoredMatch, side: MatchSide): StoredPlayer[] =>
  squads[side].map((player) => ({ ...player, name: nameOf(world, player) }))

/** Until full time, whoever joins a team plays too; who has left it since kick-off stays in. */
function playersOf(world: World, match: StoredMatch, side: MatchSide): StoredPlayer[] {
  const thatDay = keptSquad(world, match, side)
  const team = teamWith(world, match[side]?.id ?? '')
  if (!team || match.endedAt !== null || match.status === 'cancelled') return thatDay
  const now = activeMembers(team).map((member) => playerFrom(world, member))
  const isIn = (player: StoredPlayer) => now.some(({ memberId }) => memberId === player.memberId)
  return [...now, ...thatDay.filter((player) => !isIn(player))]
}

/** At kick-off and once more at full time: from then on, a match keeps who was in it. */
export function keepSquads(world: World, match: StoredMatch) {
  const squads = { home: squadOf(world, match, 'home'), away: squadOf(world, match, 'away') }
  const home = sideOf(world, match, 'home') ?? match.home
  Object.assign(match, { squads, home, away: sideOf(world, match, 'away') })
}

/** A team as it is called now, until the match has begun. */
export function sideOf(world: World, match: StoredMatch, side: MatchSide): StoredSide | null {
  const thatDay = match[side]
  const team = teamWith(world, thatDay?.id ?? '')
  if (!team || match.startedAt !== null) return thatDay
  const { id, name, handle } = team
  return { id, name, handle }
}

// Its pitch

export const pitchOf = (world: World, { bookingId }: StoredMatch) =>
  world.bookings.get(bookingId ?? '')

export const isGone = (pitch: StoredBooking) =>
  pitch.status === 'payment_failed' || isCalledOff(pitch)
