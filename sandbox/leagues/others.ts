import { DAY_MS, HOUR_MS, LEAGUE_MIN_TEAMS, scoreFromEvents } from '@/rules'

import { isUnfinished } from '../matches/matches'
import { moveMatch } from '../matches/others'
import type { StoredMatch } from '../matches/records'
import { payByMpesa } from '../payments/bill'
import { answerPrompt } from '../payments/payers'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { StoredTeam } from '../teams/records'
import { allTeams, captainOf, teamWith } from '../teams/teams'
import type { World } from '../world'
import { answerInvite, answerRequest, askToEnter, plays } from './enter'
import { entryOf, hasPaid, invitesFrom, paidTeamsIn, requestsTo, teamsIn } from './entries'
import { feeBill } from './fees'
import { isOpen } from './leagues'
import { showNews } from './news'
import { playOut } from './play'
import type { Entry, StoredLeague } from './records'
import { fixturesOf, start } from './season'

/* What others do in a league, and its next moments, for the sandbox's page. */

/** By its captain, with the right PIN. */
function pay(sandbox: Sandbox, league: StoredLeague, entry: Entry, team: StoredTeam) {
  const { world } = sandbox
  const payer = world.people.get(captainOf(team)?.personId ?? '')
  if (!payer) return refuse(409, 'NOT_TEAM_MANAGER')
  const { id } = payByMpesa(sandbox, feeBill(sandbox, league, { entry, payer }), payer, payer.phone)
  const prompt = world.prompts.find((one) => one.id === id)
  if (prompt) answerPrompt(world, prompt, 'paid')
}

type Deed = (sandbox: Sandbox, league: StoredLeague, team: StoredTeam, entry: Entry) => void

/** What can become of a team that has to do with the league. */
export const DEEDS = {
  approve: (sandbox, league, team, entry) =>
    answerRequest(sandbox, league, { entry, team, accepts: true }),
  turn_down: (sandbox, league, team, entry) =>
    answerRequest(sandbox, league, { entry, team, accepts: false }),
  accept: (sandbox, league, team) => answerInvite(sandbox, league, team, true),
  decline: (sandbox, league, team) => answerInvite(sandbox, league, team, false),
  pay: (sandbox, league, team, entry) => pay(sandbox, league, entry, team),
} satisfies Record<string, Deed>
export type DeedName = keyof typeof DEEDS

export function deedsIn(world: World, league: StoredLeague) {
  const all = (entries: readonly Entry[], does: DeedName, textFor: (name: string) => string) =>
    entries.flatMap(({ teamId }) => {
      const name = teamWith(world, teamId)?.name
      return name ? [{ does, team: teamId, text: textFor(name) }] : []
    })
  const unpaid = league.entryFeeCents
    ? teamsIn(league).filter((entry) => !hasPaid(league, entry))
    : []
  return [
    ...all(requestsTo(league), 'approve', (name) => `Let ${name} in`),
    ...all(requestsTo(league), 'turn_down', (name) => `Turn ${name} down`),
    ...all(invitesFrom(league), 'accept', (name) => `${name} accept`),
    ...all(invitesFrom(league), 'decline', (name) => `${name} decline`),
    ...all(unpaid, 'pay', (name) => `${name} pay`),
  ]
}

/** One that would fit, and hasn’t thought of it yet. */
const nextToAsk = (world: World, league: StoredLeague) =>
  allTeams(world).find((team) => plays(league, team) && !entryOf(league, team.id))

const WEEK_MS = 7 * DAY_MS

/** Moves the whole season by weeks, so that these matches are over, and plays them. */
function play(sandbox: Sandbox, league: StoredLeague, matches: readonly StoredMatch[]) {
  const { world } = sandbox
  const last = Math.max(...matches.map(({ scheduledAt }) => scheduledAt))
  const sinceLastMs = world.now() - 2 * HOUR_MS - last
  const ms = Math.min(0, Math.floor(sinceLastMs / WEEK_MS) * WEEK_MS)
  for (const match of fixturesOf(world, league)) moveMatch(sandbox, match, ms)
  for (const match of matches) {
    if (match.status === 'scheduled') playOut(world, match, match.scheduledAt)
    else Object.assign(match, { status: 'confirmed', final: scoreFromEvents(match.events) })
  }
  sandbox.tick()
}

const unplayed = (world: World, league: StoredLeague) =>
  fixturesOf(world, league).filter((match) => isUnfinished(world, match))

type Moment = {
  text: string
  isAhead: (world: World, league: StoredLeague) => boolean
  run: (sandbox: Sandbox, league: StoredLeague) => void
}

export const MOMENTS = {
  request: {
    text: 'Another team asks to join',
    isAhead: (world, league) => isOpen(world, league) && nextToAsk(world, league) !== undefined,
    run: (sandbox, league) => {
      const team = nextToAsk(sandbox.world, league) ?? refuse(409, 'LEAGUE_FULL')
      askToEnter(sandbox, league, team, 'Hope there’s a place for us.')
    },
  },
  deadline: {
    text: 'Registration closes',
    isAhead: ({ now }, { status, registrationDeadline }) =>
      status === 'registration' && registrationDeadline > now(),
    run: ({ world }, league) => {
      league.registrationDeadline = world.now()
    },
  },
  start: {
    text: 'The season starts',
    isAhead: (_, league) =>
      league.status === 'registration' && paidTeamsIn(league).length >= LEAGUE_MIN_TEAMS,
    run: start,
  },
  round: {
    text: 'The next round is played',
    isAhead: (_, { status }) => status === 'active',
    run: (sandbox, league) => {
      const left = unplayed(sandbox.world, league)
      const next = left[0]?.fixture?.round
      play(
        sandbox,
        league,
        left.filter(({ fixture }) => fixture?.round === next),
      )
    },
  },
  end: {
    text: 'The season ends',
    isAhead: (_, { status }) => status === 'active',
    run: (sandbox, league) => play(sandbox, league, unplayed(sandbox.world, league)),
  },
} satisfies Record<string, Moment>
export type MomentName = keyof typeof MOMENTS

export const momentsOf = (world: World, league: StoredLeague) =>
  (Object.keys(MOMENTS) as MomentName[])
    .filter((name) => MOMENTS[name].isAhead(world, league))
    .map((name) => ({ name, text: MOMENTS[name].text }))

export function jump(sandbox: Sandbox, league: StoredLeague, to: MomentName) {
  MOMENTS[to].run(sandbox, league)
  showNews(sandbox, league)
}
