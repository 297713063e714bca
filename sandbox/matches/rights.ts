import { canManageSquad, type MatchSide } from '@/rules'

import { refuse } from '../refusal'
import { memberIn, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { matchWith, SIDES, squadOf } from './matches'
import type { StoredMatch } from './records'

/* Who sees and may do what in a match. */

/** The place somebody has in the squad of a side, as the match knows it. */
export const playerIn = (world: World, match: StoredMatch, side: MatchSide, { id }: Person) =>
  squadOf(world, match, side).find(({ personId }) => personId === id)

/** The side that somebody plays for. Who is in both squads plays for the home side. */
export const sideFor = (world: World, match: StoredMatch, person: Person): MatchSide | null =>
  SIDES.find((side) => playerIn(world, match, side, person)) ?? null

/** A match of a private team is there only for the two sides. */
function isOpen(world: World, { home, away }: StoredMatch): boolean {
  const isPrivate = (id?: string) => teamWith(world, id ?? '')?.visibility === 'private'
  return !isPrivate(home.id) && !isPrivate(away?.id)
}

export const seesMatch = (world: World, person: Person, match: StoredMatch): boolean =>
  isOpen(world, match) || sideFor(world, match, person) !== null

/** The captain and vice-captain of a side, as things stand now: they may have changed since. */
export function leadsSide(world: World, match: StoredMatch, person: Person): boolean {
  const side = sideFor(world, match, person)
  const team = side && teamWith(world, match[side]?.id ?? '')
  return Boolean(team && canManageSquad(memberIn(team, person)?.role))
}

/** For one match a captain may have somebody else run it for their side. */
export function isStandIn(world: World, match: StoredMatch, person: Person): boolean {
  const side = sideFor(world, match, person)
  const player = side && playerIn(world, match, side, person)
  return Boolean(player && match.standIns[side] === player.memberId)
}

export const runsMatch = (world: World, match: StoredMatch, person: Person): boolean =>
  leadsSide(world, match, person) || isStandIn(world, match, person)

/** The match, for somebody who sees it, and the side that they are on. */
export function matchFor(world: World, person: Person, id: string) {
  const match = matchWith(world, id)
  if (!match || !seesMatch(world, person, match)) return refuse(404, 'MATCH_NOT_FOUND')
  return { match, side: sideFor(world, match, person) }
}

/** The match, for somebody who runs it for their side. */
export function runFor(world: World, person: Person, id: string) {
  const { match, side } = matchFor(world, person, id)
  return side && runsMatch(world, match, person) ? { match, side } : refuse(403, 'NOT_TEAM_MANAGER')
}
