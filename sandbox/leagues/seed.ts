import { DAY_MS, eatDateAt, eatDateOf, HOUR_MS, kes, type DayFromSunday } from '@/rules'

import { idOf } from '../ids'
import type { StoredMatch } from '../matches/records'
import { personId, type Role } from '../people/seed'
import { teamId } from '../teams/seed'
import { captainOf, teamWith } from '../teams/teams'
import type { World } from '../world'
import { prizesOf } from './entries'
import { drawFixtures, tableAfter } from './fixtures'
import { playOut } from './play'
import type { Entry, StoredLeague } from './records'

const leagueId = (key: string) => idOf(`league:${key}`)

type Seed = Pick<
  StoredLeague,
  'name' | 'handle' | 'seasonName' | 'matchTime' | 'status' | 'maxTeams' | 'prizeSplit'
> & {
  key: string
  /** Left out: the day on which it starts, whatever that is. */
  matchDay?: DayFromSunday
  organiser: Role
  feeKes: number
  startsInDays: number
  /** Those that have paid. */
  teams: string[]
  /** Those that have yet to, or wait for an answer. */
  others?: [team: string, status: Entry['status'], message?: string][]
}

/** One that takes teams, one in the middle of its season, and one that is over. */
const SEEDS: Seed[] = [
  {
    key: 'evenings',
    name: 'Westlands Evening League',
    handle: 'westlands_evenings',
    seasonName: 'Season 3',
    matchTime: '19:00',
    startsInDays: 5,
    organiser: 'owner',
    status: 'registration',
    maxTeams: 8,
    feeKes: 1500,
    prizeSplit: 'top3',
    teams: ['lions', 'casuals', 'phase_five', 'evergreens'],
    others: [
      ['rangers', 'approved'],
      ['express', 'approved', 'We’ll set off early this time.'],
      ['rovers', 'invited'],
      ['eagles', 'requested', 'We bring our own bibs.'],
    ],
  },
  {
    key: 'sundays',
    name: 'Sunday Fives',
    handle: 'sunday_fives',
    seasonName: 'Season 1',
    matchDay: 0,
    matchTime: '16:00',
    startsInDays: -16,
    organiser: 'manager',
    status: 'active',
    maxTeams: 6,
    feeKes: 1000,
    prizeSplit: 'top3',
    teams: ['eagles', 'lions', 'casuals', 'rangers', 'phase_five', 'evergreens'],
  },
  {
    key: 'rains',
    name: 'Short Rains Cup',
    handle: 'short_rains_cup',
    seasonName: '2026',
    matchDay: 4,
    matchTime: '20:00',
    startsInDays: -60,
    organiser: 'owner',
    status: 'completed',
    maxTeams: 4,
    feeKes: 2000,
    prizeSplit: 'top2',
    teams: ['lions', 'casuals', 'rangers', 'express'],
  },
]

function leagueFrom(world: World, seed: Seed): StoredLeague {
  const { key, matchDay, organiser, feeKes, startsInDays, teams, others = [], ...league } = seed
  const seasonStart = eatDateAt(eatDateOf(world.now() + startsInDays * DAY_MS), 0)
  const entry = (team: string, status: Entry['status'], message?: string): Entry => ({
    id: idOf(`entry:${key}:${team}`),
    teamId: teamId(team),
    status,
    message: message ?? null,
    payments: [],
  })
  const paid = (team: string): Entry => {
    const captain = captainOf(teamWith(world, teamId(team))!)
    const payment = {
      at: seasonStart - 3 * DAY_MS,
      by: 'mpesa' as const,
      reference: 'TA1QK7M2XW',
      payerId: captain?.personId ?? null,
      amountCents: kes(feeKes),
    }
    return { ...entry(team, 'approved'), payments: [payment] }
  }
  return {
    ...league,
    id: leagueId(key),
    sport: 'football',
    format: '5-a-side',
    // By noon, London has the same date.
    matchDay: matchDay ?? (new Date(seasonStart + 12 * HOUR_MS).getUTCDay() as DayFromSunday),
    organiserId: personId(organiser),
    seasonStart,
    registrationDeadline: seasonStart - DAY_MS,
    entryFeeCents: kes(feeKes),
    entries: [...teams.map(paid), ...others.map((other) => entry(...other))],
    paidOutAt: null,
    payouts: [],
  }
}

/** The matches of a season so far, and those to come. */
function seasonOf(world: World, league: StoredLeague): StoredMatch[] {
  if (league.status === 'registration') return []
  const matches = drawFixtures(world, league, league.seasonStart)
  const isOver = ({ scheduledAt }: StoredMatch) => scheduledAt < world.now() - 2 * HOUR_MS
  for (const match of matches.filter(isOver)) {
    playOut(world, match, match.scheduledAt)
    match.smsSent = true
  }
  return matches
}

export const seedSeasons = (world: World): StoredMatch[] =>
  SEEDS.flatMap((seed) => seasonOf(world, leagueFrom(world, seed)))

export const seedLeagues = (world: World): StoredLeague[] =>
  SEEDS.map((seed) => {
    const league = leagueFrom(world, seed)
    if (league.status !== 'completed') return league
    const matches = seasonOf(world, league)
    const table = tableAfter(league, matches)
    const payouts = prizesOf(league).places.map((amount, index) => {
      const teamName = teamWith(world, table[index]?.teamId ?? '')?.name ?? ''
      return { place: index + 1, teamName, amount }
    })
    const lastMatchAt = Math.max(...matches.map(({ scheduledAt }) => scheduledAt))
    return { ...league, payouts, paidOutAt: lastMatchAt + DAY_MS }
  })
