import {
  DAY_MS,
  eatDateAt,
  eatDateOf,
  HOUR_MS,
  MATCH_EVENT_TYPES,
  MINUTE_MS,
  scoreFromEvents,
  type MatchSide,
} from '@/rules'

import { idOf } from '../ids'
import { diceFor } from '../listings/dice'
import { teamId } from '../teams/seed'
import { activeMembers, playerFrom, teamWith } from '../teams/teams'
import type { World } from '../world'
import type { StoredEvent, StoredMatch, StoredPlayer, StoredSide } from './records'
import { PLAYED } from './words'

/** One that is yet to be played; who plays follows from the teams. */
export function newMatch(
  match: Pick<StoredMatch, 'id' | 'home' | 'away' | 'opponentName' | 'scheduledAt'>,
): StoredMatch {
  return {
    ...match,
    kind: 'friendly',
    bookingId: null,
    status: 'scheduled',
    startedAt: null,
    endedAt: null,
    squads: { home: [], away: [] },
    checkedIn: new Set(),
    standIns: { home: null, away: null },
    events: [],
    reports: { home: null, away: null },
    final: null,
    votes: new Map(),
    secret: idOf(`secret:${match.id}`).replaceAll('-', ''),
  }
}

function sideNamed(world: World, key: string): StoredSide | null {
  const team = teamWith(world, teamId(key))
  return team ? { id: team.id, name: team.name, handle: team.handle } : null
}

function squadNow(world: World, side: StoredSide | null): StoredPlayer[] {
  const team = teamWith(world, side?.id ?? '')
  return team ? activeMembers(team).map((member) => playerFrom(world, member)) : []
}

const LINE = /^(\d+) (home|away) (\w+) (.+?)(?: \+ (.+?))?(?: (\d+)d)?$/

/** A match that both captains have confirmed, from how `words.ts` tells of it. */
function playedMatch(world: World, [head = '', ...lines]: string[]): StoredMatch {
  const [, daysAgo, hour, homeKey = '', awayKey = ''] =
    /^(\d+) days ago, (\d+):00, (\w+) v (.+)$/.exec(head) ?? []
  const home = sideNamed(world, homeKey)
  if (!home) throw new Error(`who plays? ${head}`)
  const away = sideNamed(world, awayKey)
  const scheduledAt = eatDateAt(
    eatDateOf(world.now() - Number(daysAgo) * DAY_MS),
    Number(hour) * 60,
  )
  const squads = { home: squadNow(world, home), away: squadNow(world, away) }
  const everybody = [...squads.home, ...squads.away]
  /** By handle, or by name. Goals of teams that aren’t on ZUVO are nobody’s. */
  const playerCalled = (name: string | undefined) => {
    if (!name || name === '?') return null
    const isThem = ({ personId, ...player }: StoredPlayer) =>
      world.people.get(personId ?? '')?.record.handle === name || player.name === name
    const player = everybody.find(isThem)
    if (!player) throw new Error(`${name} doesn’t play: ${head}`)
    return player.memberId
  }
  const id = idOf(`match:${head}`)
  const events = lines.flatMap((line, nth): StoredEvent[] => {
    const [, minute, side, word, who, other, days] = LINE.exec(line) ?? []
    const type = MATCH_EVENT_TYPES.find((one) => one === word)
    if (!type) return []
    return [
      {
        ...{ id: idOf(`${id}:${nth}`), type, side: side as MatchSide, minute: Number(minute) },
        ...{ memberId: playerCalled(who), relatedId: playerCalled(other) },
        injuryReturnDays: days ? Number(days) : null,
      },
    ]
  })
  const best = playerCalled(lines.map((line) => /^best (.+)$/.exec(line)?.[1]).find(Boolean))
  const score = scoreFromEvents(events)
  const endedAt = scheduledAt + HOUR_MS
  const report = { score, at: endedAt + 20 * MINUTE_MS }
  const dice = diceFor(id)
  const voters = everybody.filter(({ personId }) => personId && dice.chance(0.7))
  return {
    ...newMatch({ id, home, away, opponentName: away ? null : awayKey, scheduledAt }),
    ...{ status: 'confirmed', startedAt: scheduledAt, endedAt, squads, events, final: score },
    reports: { home: report, away: away ? report : null },
    checkedIn: new Set(everybody.map(({ memberId }) => memberId)),
    votes: new Map(
      best
        ? voters.filter(({ memberId }) => memberId !== best).map(({ memberId }) => [memberId, best])
        : [],
    ),
  }
}

/** Those that teams have behind them, and the one that people find on their first look. */
export function seedMatches(world: World): StoredMatch[] {
  const [home, away] = [sideNamed(world, 'rovers'), sideNamed(world, 'eagles')]
  if (!home) return []
  const played = PLAYED.trim().split('\n\n')
  return [
    ...played.map((match) =>
      playedMatch(
        world,
        match.split('\n').map((line) => line.trim()),
      ),
    ),
    newMatch({
      id: idOf('match:today'),
      ...{ home, away, opponentName: null },
      scheduledAt: world.now() + 10 * MINUTE_MS,
    }),
  ]
}
