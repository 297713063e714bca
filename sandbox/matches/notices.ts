import type { MatchSide } from '@/rules'

import { sendNotice } from '../notifications/push'
import { guestsOn } from '../pickups/pickups'
import type { Sandbox } from '../sandbox'
import { managersIn, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { isGone, pitchOf, SIDES, squadOf, titleOf } from './matches'
import type { StoredMatch } from './records'

const routeTo = ({ id }: StoredMatch) => `/match/${id}`

/** Who runs a match for a side: its captains, and whoever stands in for them. */
function runnersOf(world: World, match: StoredMatch, side: MatchSide): string[] {
  const team = teamWith(world, match[side]?.id ?? '')
  const captains = team ? managersIn(team) : []
  const standIn = squadOf(world, match, side).find(
    ({ memberId }) => memberId === match.standIns[side],
  )
  return [...captains, standIn].flatMap((player) => player?.personId ?? [])
}

/** Tells them of news that lies in the match; not the one whose doing it is. */
export function tellRunners(
  sandbox: Sandbox,
  match: StoredMatch,
  sides: readonly MatchSide[],
  news: { title: string; body: string },
  by?: Person,
) {
  const people = new Set(sides.flatMap((side) => runnersOf(sandbox.world, match, side)))
  if (by) people.delete(by.id)
  for (const id of people) sendNotice(sandbox, id, { ...news, route: routeTo(match) })
}

/** Tells all who would have played that they needn't come. */
export function tellCalledOff(sandbox: Sandbox, match: StoredMatch, side: MatchSide, by: Person) {
  const { world } = sandbox
  const squads = SIDES.flatMap((one) => squadOf(world, match, one))
  const people = new Set(squads.flatMap(({ personId }) => personId ?? []))
  for (const id of [by.id, ...toldWithPitch(world, match)]) people.delete(id)
  for (const id of people) {
    sendNotice(sandbox, id, {
      title: `${titleOf(world, match)} is called off`,
      body: `${match[side]?.name} have cancelled the match of ${timeOf(match)}.`,
      route: routeTo(match),
    })
  }
}

/** Guests who know it already, since the match has lost its pitch and got no other. */
function toldWithPitch(world: World, match: StoredMatch): Set<string> {
  const pitch = pitchOf(world, match)
  if (pitch && !isGone(pitch)) return new Set()
  const teams = SIDES.map((side) => match[side]?.id)
  return guestsOn(
    world,
    (lost) =>
      isGone(lost) &&
      Date.parse(lost.startDatetime) === match.scheduledAt &&
      teams.includes(lost.teamId ?? undefined),
  )
}

const CLOCK = new Intl.DateTimeFormat('en-GB', {
  weekday: 'long',
  day: 'numeric',
  month: 'long',
  hour: '2-digit',
  minute: '2-digit',
  timeZone: 'Africa/Nairobi',
})

/** "Sunday 3 January at 18:00" */
export const timeOf = ({ scheduledAt }: Pick<StoredMatch, 'scheduledAt'>) =>
  CLOCK.format(scheduledAt)
