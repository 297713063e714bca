import type { ShareCard, ShareCardData } from '@/core/api/records/shareCard'
import {
  captions,
  cardsForResult,
  type CardType,
  goalMilestonesCrossed,
  type MatchResultFacts,
  outcomeFor,
  streakMilestones,
  UNBEATEN_MILESTONE,
  WIN_STREAK_MILESTONE,
} from '@/rules'

import { iso } from '../http'
import { idOf } from '../ids'
import { leagueOf, seasonsEndedWith, stakesOf } from '../leagues/cards'
import type { World } from '../world'
import {
  bestPlayersOf,
  headToHead,
  resultsOf,
  sideOfTeam,
  statsFor,
  type SettledMatch,
} from './figures'
import { keptSquad, otherSide, pitchOf, SIDES } from './matches'
import type { StoredSide } from './records'

/*
 * What the teams of a settled match have to share. It follows from the match and from what they had
 * behind them that day, so nothing of it is kept.
 */

/** Both squads as they were that day, each player with their team. */
const playersOf = (world: World, match: SettledMatch) =>
  SIDES.flatMap((side) => {
    const team = match[side]
    return team ? keptSquad(world, match, side).map((player) => ({ ...player, team })) : []
  })

const goalsIn = ({ events }: SettledMatch, id: string) =>
  events.filter(({ type, memberId }) => type === 'goal' && memberId === id).length

const assistsIn = ({ events }: SettledMatch, id: string) =>
  events.filter(({ type, relatedId }) => type === 'goal' && relatedId === id).length

export function factsOf(world: World, match: SettledMatch): MatchResultFacts {
  const { home, away, opponentName, final: score, scheduledAt } = match
  return {
    home,
    away,
    opponentName,
    score,
    h2hPlayed: away ? headToHead(world, home.id, away.id, scheduledAt).played : 0,
    league: stakesOf(world, match),
    scorers: playersOf(world, match)
      .map(({ team, memberId, name }) => {
        return { teamId: team.id, memberId, name, goals: goalsIn(match, memberId) }
      })
      .filter(({ goals }) => goals > 0),
  }
}

/** The best players' names. None before the vote has closed. */
export const bestNamesOf = (world: World, match: SettledMatch) =>
  playersOf(world, match)
    .filter(({ memberId }) => bestPlayersOf(world, match).winners.includes(memberId))
    .map(({ name }) => name)

type Earned = {
  type: CardType
  team: StoredSide
  memberId?: string | null
  data?: ShareCardData
  /** What the caption adds to the result. */
  line?: string
}

const counted = (count: number, noun: string) => `${count} ${noun}${count === 1 ? '' : 's'}`

function resultCards(world: World, match: SettledMatch, facts: MatchResultFacts): Earned[] {
  const { home, away, scheduledAt } = match
  const players = playersOf(world, match)
  return cardsForResult(facts).flatMap(({ type, teamId, memberId }): Earned[] => {
    const team = [home, away].find((side) => side?.id === teamId)
    if (!team) return []
    const player = players.find((one) => one.memberId === memberId)
    if (player) {
      const goals = goalsIn(match, player.memberId)
      const data = {
        player: { name: player.name, goals, assists: assistsIn(match, player.memberId) },
      }
      const line = `${player.name}: ${counted(goals, 'goal')}`
      return [{ type, team, memberId, data, line }]
    }
    const h2h = type === 'rivalry' && away && headToHead(world, home.id, away.id, scheduledAt)
    return [{ type, team, data: h2h ? { h2h } : {} }]
  })
}

function bestPlayerCards(world: World, match: SettledMatch): Earned[] {
  const { winners, votes } = bestPlayersOf(world, match)
  return playersOf(world, match)
    .filter(({ memberId }) => winners.includes(memberId))
    .map(({ memberId, name, team }) => ({
      type: 'mvp',
      memberId,
      team,
      data: { mvp: { name, votes, shared: winners.length > 1 } },
      line: `🌟 ${name}, man of the match`,
    }))
}

function goalCards(world: World, match: SettledMatch): Earned[] {
  return SIDES.flatMap((side) => {
    const team = match[side]
    if (!team) return []
    const statsOf = statsFor(world, team.id, match.scheduledAt)
    return keptSquad(world, match, side).flatMap(({ memberId, name }) => {
      const { goals } = statsOf(memberId)
      const before = goals - goalsIn(match, memberId)
      return goalMilestonesCrossed(before, goals).map((value) => ({
        type: 'milestone' as const,
        memberId,
        team,
        data: { player: { name }, milestone: { kind: 'goals', value, player: name } },
        line: `${name}: ${value} career goals`,
      }))
    })
  })
}

const STREAK_LINE = {
  win_streak_5: `${WIN_STREAK_MILESTONE} wins in a row`,
  unbeaten_10: `${UNBEATEN_MILESTONE} games unbeaten`,
}

function streakCards(world: World, match: SettledMatch): Earned[] {
  return [match.home, match.away].flatMap((team) => {
    if (!team) return []
    const form = resultsOf(world, team.id, match.scheduledAt).map(
      (one) =>
        (({ win: 'W', draw: 'D', loss: 'L' }) as const)[
          outcomeFor(sideOfTeam(one, team.id), one.final)
        ],
    )
    return streakMilestones(form).map((kind) => ({
      type: 'milestone' as const,
      team,
      data: { milestone: { kind, team: team.name } },
      line: `${team.name}: ${STREAK_LINE[kind]}`,
    }))
  })
}

const seasonCards = (world: World, match: SettledMatch): Earned[] =>
  seasonsEndedWith(world, match).map((ended) => ({ type: 'season_summary', ...ended }))

export function cardsOf(world: World, match: SettledMatch): ShareCard[] {
  const { home, away, opponentName, final: score, scheduledAt } = match
  const facts = factsOf(world, match)
  const nameOf = (id: string | null) =>
    playersOf(world, match).find(({ memberId }) => memberId === id)?.name ?? null
  const league = leagueOf(world, match)
  const result: ShareCardData = {
    ...(league && { league: { name: league.name } }),
    home,
    away,
    opponentName,
    score,
    date: iso(scheduledAt),
    venue: pitchOf(world, match)?.listing?.title ?? null,
    goals: match.events
      .filter(({ type }) => type === 'goal' || type === 'own_goal')
      .map(({ type, side, minute, memberId, relatedId }) => ({
        side: type === 'own_goal' ? otherSide(side) : side,
        minute,
        scorer: nameOf(memberId),
        ownGoal: type === 'own_goal',
        assist: type === 'goal' ? nameOf(relatedId) : null,
      })),
  }
  const earned = [
    ...resultCards(world, match, facts),
    ...bestPlayerCards(world, match),
    ...goalCards(world, match),
    ...streakCards(world, match),
    ...seasonCards(world, match),
  ]
  return earned.map(({ type, team, memberId = null, data, line }) => {
    const { kind, value } = data?.milestone ?? {}
    return {
      id: idOf(['card', match.id, type, team.id, memberId, kind, value].join(':')),
      type,
      memberId,
      teamId: team.id,
      captions: captions(facts, team.handle, { type, playerLine: line }),
      data: { ...result, teamHandle: team.handle, ...data },
    }
  })
}
