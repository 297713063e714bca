import {
  DAY_MS,
  eatDateAt,
  eatDateOf,
  HOUR_MS,
  MINUTE_MS,
  scoreFromEvents,
  type MatchSide,
} from '@/rules'

import { countedId, idOf } from '../ids'
import { diceFor } from '../listings/dice'
import { comingUp } from '../soon'
import type { StoredTeam } from '../teams/records'
import { placeOf, teamId } from '../teams/seed'
import { activeMembers, playerFrom, teamWith } from '../teams/teams'
import type { World } from '../world'
import { bestIn, logFor, type Player } from './chance'
import type { Report, StoredMatch, StoredSide } from './records'
import { matchesIn, scoreFrom, type ToldMatch } from './told'
import { AHEAD, PLAYED } from './words'

type Fixture = Pick<StoredMatch, 'id' | 'home' | 'away' | 'opponentName' | 'scheduledAt'> &
  Partial<Pick<StoredMatch, 'kind' | 'fixture'>>

/** One that is yet to be played; who plays follows from the teams. */
export function newMatch({ kind = 'friendly', fixture = null, ...match }: Fixture): StoredMatch {
  return {
    ...match,
    kind,
    fixture,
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
    smsSent: false,
    votes: new Map(),
    secret: idOf(`secret:${match.id}`).replaceAll('-', ''),
  }
}

/** Who goes into a match for a team. */
export const playersOf = (world: World, team: StoredTeam): Player[] =>
  activeMembers(team).map((member) => ({
    ...playerFrom(world, member),
    isUpFront: /Striker|Winger|Midfielder/.test(member.position ?? ''),
  }))

/** A team as it goes into its matches. */
type Side = { key: string; named: StoredSide; isFootball: boolean; players: Player[] }
type SideOf = (key: string) => Side | undefined

/** Each team is looked up once. Undefined is one that isn’t on ZUVO. */
function lookUpSides(world: World): SideOf {
  const known = new Map<string, Side | undefined>()
  const find = (key: string) => {
    const team = teamWith(world, teamId(key))
    if (!team) return undefined
    const { id, name, handle, sport } = team
    const players = playersOf(world, team)
    return { key, named: { id, name, handle }, isFootball: sport === 'football', players }
  }
  return (key) => {
    if (!known.has(key)) known.set(key, find(key))
    return known.get(key)
  }
}

/** One without a result: ahead, or never played. */
function fixture(world: World, told: ToldMatch, sideOf: SideOf): StoredMatch {
  const { head, day, hour } = told
  const [home, away] = [sideOf(told.home), sideOf(told.away)]
  if (!home) throw new Error(`who plays? ${head}`)
  const booking = told.more.get('booked')
  return {
    ...newMatch({
      id: idOf(`match:${head}`),
      kind: told.more.has('challenge') ? 'challenge' : 'friendly',
      home: home.named,
      away: away?.named ?? null,
      opponentName: away ? null : told.away,
      scheduledAt:
        'weekday' in day
          ? comingUp(world.now(), day.weekday, hour)
          : eatDateAt(eatDateOf(world.now() - day.daysAgo * DAY_MS), hour * 60),
    }),
    bookingId: booking ? idOf(`booking:${booking}`) : null,
  }
}

/** One whose result stands. */
function played(world: World, told: ToldMatch, sideOf: SideOf): StoredMatch {
  const match = fixture(world, told, sideOf)
  const sides = { home: sideOf(told.home), away: sideOf(told.away) }
  const squads = { home: sides.home?.players ?? [], away: sides.away?.players ?? [] }
  const everybody = [...squads.home, ...squads.away]
  const placeIn = (name: string | undefined) => {
    if (!name || name === '?') return null
    const places = [told.home, told.away].map((key) => placeOf(key, name))
    const player = everybody.find(({ memberId }) => places.includes(memberId))
    if (!player) throw new Error(`${name} doesn’t play: ${told.head}`)
    return player.memberId
  }

  const dice = diceFor(told.head)
  const absent = told.more.get('without')?.split(', ').map(placeIn) ?? []
  const isTold = told.log.length > 0 || told.more.size > 0
  const isHere = ({ memberId }: Player) => (isTold ? !absent.includes(memberId) : dice.chance(0.88))
  const present = { home: squads.home.filter(isHere), away: squads.away.filter(isHere) }
  const players = [...present.home, ...present.away]

  const events =
    !isTold && told.score && sides.home?.isFootball
      ? logFor(match.id, dice, told.score, present)
      : told.log.map(({ minute, side, type, who, related, days }, nth) => ({
          id: countedId(match.id, nth),
          minute,
          side,
          type,
          memberId: placeIn(who),
          relatedId: placeIn(related),
          injuryReturnDays: days,
        }))
  const score = told.score ?? scoreFromEvents(events)
  const startedAt = match.scheduledAt
  const endedAt = startedAt + HOUR_MS
  const reportOf = (side: MatchSide): Report => ({
    score: scoreFrom(told.more.get(side)) ?? score,
    at: endedAt + 20 * MINUTE_MS,
  })
  const best = placeIn(told.more.get('best')) ?? bestIn(events, players)
  const voters = players.filter(({ personId, memberId }) => personId && memberId !== best)
  return {
    ...match,
    squads,
    events,
    startedAt,
    endedAt,
    status: 'confirmed',
    final: scoreFrom(told.more.get('ZUVO')) ?? score,
    smsSent: true,
    reports: { home: reportOf('home'), away: match.away && reportOf('away') },
    checkedIn: new Set(players.map(({ memberId }) => memberId)),
    votes: new Map(
      best ? voters.filter(() => dice.chance(0.7)).map(({ memberId }) => [memberId, best]) : [],
    ),
  }
}

const [behind, ahead] = [matchesIn(PLAYED), matchesIn(AHEAD)]

/** Those that teams have behind them and ahead, and the one that people find on their first look. */
export function seedMatches(world: World): StoredMatch[] {
  const sideOf = lookUpSides(world)
  const [home, away] = [sideOf('rovers'), sideOf('eagles')]
  if (!home || !away) return []
  return [
    ...behind.map((told) =>
      told.more.has('nobody') ? fixture(world, told, sideOf) : played(world, told, sideOf),
    ),
    ...ahead.map((told) => fixture(world, told, sideOf)),
    newMatch({
      id: idOf('match:today'),
      home: home.named,
      away: away.named,
      opponentName: null,
      scheduledAt: world.now() + 10 * MINUTE_MS,
    }),
  ]
}
