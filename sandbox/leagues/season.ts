import { formatKes, LEAGUE_MIN_TEAMS } from '@/rules'

import { isSettled } from '../matches/figures'
import { addMatch, allMatches, isUnfinished, keptSquad } from '../matches/matches'
import { sendNotice } from '../notifications/push'
import { moveMoney } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { captainOf, teamWith } from '../teams/teams'
import type { World } from '../world'
import { paidTeamsIn, potOf, prizesOf, teamsIn } from './entries'
import { refundFees } from './fees'
import { drawFixtures, tableAfter } from './fixtures'
import { leaguesSoFar } from './leagues'
import { showNews, tellCaptains, tellPlayers } from './news'
import type { StoredLeague } from './records'

/* A season, from its first match day to its prizes. */

/** Its matches, in the order in which they are played. */
export const fixturesOf = (world: World, { id }: StoredLeague) =>
  allMatches(world)
    .filter(({ fixture }) => fixture?.leagueId === id)
    .sort(
      (one, other) =>
        (one.fixture?.round ?? 0) - (other.fixture?.round ?? 0) ||
        one.scheduledAt - other.scheduledAt,
    )

const resultsOf = (world: World, league: StoredLeague) =>
  fixturesOf(world, league).filter(isSettled)

export const tableOf = (world: World, league: StoredLeague) =>
  tableAfter(league, fixturesOf(world, league))

/** Who has scored, by their places in the teams, the best first. */
export function scorersOf(world: World, league: StoredLeague) {
  const scorers = new Map<string, { name: string; team: string; goals: number }>()
  for (const match of resultsOf(world, league)) {
    for (const { type, side, memberId } of match.events) {
      const player = keptSquad(world, match, side).find((one) => one.memberId === memberId)
      if (type !== 'goal' || !player) continue
      const goals = (scorers.get(player.memberId)?.goals ?? 0) + 1
      scorers.set(player.memberId, { name: player.name, team: match[side]?.name ?? '', goals })
    }
  }
  return [...scorers]
    .map(([memberId, scorer]) => ({ memberId, ...scorer }))
    .sort((one, other) => other.goals - one.goals || one.name.localeCompare(other.name))
}

// Its start

export function start(sandbox: Sandbox, league: StoredLeague) {
  const { world } = sandbox
  if (league.status !== 'registration') refuse(409, 'LEAGUE_STARTED')
  const playing = paidTeamsIn(league)
  if (playing.length < LEAGUE_MIN_TEAMS) refuse(409, 'NOT_ENOUGH_TEAMS')
  const leftOut = league.entries.filter((entry) => !playing.includes(entry))
  Object.assign(league, { status: 'active', entries: playing })
  const fixtures = drawFixtures(world, league, Math.max(league.seasonStart, world.now()))
  for (const match of fixtures) addMatch(world, match)

  tellPlayers(sandbox, league, {
    title: `${league.name} has begun`,
    body: `${playing.length} teams, ${fixtures.length} matches: see when you play.`,
  })
  const waited = leftOut.filter(({ status }) => status !== 'declined')
  tellCaptains(sandbox, league, waited, {
    title: `${league.name} has begun without you`,
    body: 'Only teams that were in, with their entry fee paid, play this season.',
  })
  showNews(sandbox, league, ...leftOut)
}

export function callOff(sandbox: Sandbox, league: StoredLeague) {
  if (league.status !== 'registration') refuse(409, 'LEAGUE_STARTED')
  const { entries } = league
  Object.assign(league, { status: 'cancelled', entries: teamsIn(league) })
  refundFees(sandbox, league, entries)
  tellCaptains(sandbox, league, entries, {
    title: `${league.name} is cancelled`,
    body: league.entryFeeCents
      ? 'Entry fees are back in the wallets of those who paid them.'
      : 'The organiser has called it off.',
  })
  showNews(sandbox, league, ...entries)
}

// Its end

/** The pot goes to whoever is captain now. */
function payPrizes(sandbox: Sandbox, league: StoredLeague) {
  const { world } = sandbox
  const table = tableOf(world, league)
  league.payouts = prizesOf(league).places.flatMap((amount, index) => {
    const team = teamWith(world, table[index]?.teamId ?? '')
    const captainId = team && captainOf(team)?.personId
    if (!captainId) return []
    const place = index + 1
    const notes = `${league.name}: ${team.name}, place ${place}`
    moveMoney(sandbox, captainId, { type: 'league_prize', amountCents: amount, notes })
    const title = `${formatKes(amount)} is in your ZUVO wallet`
    sendNotice(sandbox, captainId, { title, body: notes, route: '/wallet' })
    return [{ place, teamName: team.name, amount }]
  })
  league.paidOutAt = world.now()
}

function end(sandbox: Sandbox, league: StoredLeague) {
  const { world } = sandbox
  league.status = 'completed'
  if (resultsOf(world, league).length === 0) {
    refundFees(sandbox, league, league.entries)
    const body = 'No match was played. Entry fees went back to those who paid them.'
    tellPlayers(sandbox, league, { title: `${league.name} is over`, body })
  } else {
    if (potOf(league) > 0) payPrizes(sandbox, league)
    const champions = teamWith(world, tableOf(world, league)[0]?.teamId ?? '')?.name ?? ''
    const title = `${champions} have won ${league.name}`
    tellPlayers(sandbox, league, { title, body: 'See the final table.' })
  }
  showNews(sandbox, league)
}

/** A season ends with its last match: each is settled then, called off, or was never played. */
export function endSeasons(sandbox: Sandbox) {
  const { world } = sandbox
  for (const league of leaguesSoFar(world)) {
    if (league.status !== 'active') continue
    if (fixturesOf(world, league).every((match) => !isUnfinished(world, match)))
      end(sandbox, league)
  }
}
