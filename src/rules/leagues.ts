/** Leagues: who meets whom and when, the table, and how the pot is shared. */
import { DAY_MS, msOf, type Instant } from './internal/calendar'
import { dailyAt, isTimeOfDay, type DayFromSunday } from './internal/weeklyTimes'
import { MINUTE_MS } from './time'

/** A season needs this many teams to start. */
export const LEAGUE_MIN_TEAMS = 3
export const LEAGUE_MAX_TEAMS = 12

/** Characters, the fewest and the most. */
export const LEAGUE_NAME_LENGTH = [3, 80] as const
/** Characters */
export const LEAGUE_SEASON_MAX = 60
export const LEAGUE_MESSAGE_MAX = 280

// Fixtures

/**
 * Every team meets every other once. Each round is a list of [home, away]; with an odd number
 * of teams one of them rests.
 *
 * The teams sit along two sides of a table, each facing its opponent. After a round all but the
 * first move one seat on.
 */
export function roundRobin<Team>(teams: readonly Team[]): [home: Team, away: Team][][] {
  if (teams.length < 2) return []
  const seats: ({ team: Team } | null)[] = teams.map((team) => ({ team }))
  if (seats.length % 2 === 1) seats.push(null)

  const rounds: [Team, Team][][] = []
  for (let round = 0; round < seats.length - 1; round++) {
    const pairs: [Team, Team][] = []
    for (let board = 0; board < seats.length / 2; board++) {
      const near = seats[board]
      const far = seats[seats.length - 1 - board]
      if (!near || !far) continue
      const nearIsHome = (round + board) % 2 === 0
      pairs.push(nearIsHome ? [near.team, far.team] : [far.team, near.team])
    }
    rounds.push(pairs)
    seats.splice(1, 0, ...seats.splice(-1))
  }
  return rounds
}

/** "18:30", in Nairobi. */
export const isValidMatchTime = isTimeOfDay

/**
 * The season's first kick-off: the first match day at `time` that isn't before `from`. Weekdays
 * count from Sunday (0). Not a number when `time` is no time of day.
 */
export const firstMatchDay = (from: Instant, weekday: DayFromSunday, time: string): number =>
  dailyAt(time, from, 8).find((day) => day.weekday === weekday && day.at >= msOf(from))?.at ?? NaN

/** Rounds are a week apart; the slots of a match day follow each other. Both count from 0. */
export const fixtureTime = (
  firstMatchDay: Instant,
  round: number,
  slot: number,
  slotMinutes: number,
): number => msOf(firstMatchDay) + round * 7 * DAY_MS + slot * slotMinutes * MINUTE_MS

// The table

export const POINTS = { win: 3, draw: 1, loss: 0 } as const
/** Results that a row's form shows. */
export const FORM_GAMES = 5

const POINTS_OF = { W: POINTS.win, D: POINTS.draw, L: POINTS.loss }
export type FormLetter = keyof typeof POINTS_OF

export interface LeagueResult {
  homeId: string
  awayId: string
  /** Goals */
  home: number
  away: number
  at: Instant
}

export interface StandingRow {
  teamId: string
  played: number
  won: number
  drawn: number
  lost: number
  goalsFor: number
  goalsAgainst: number
  goalDifference: number
  points: number
  /** The latest result first. */
  form: FormLetter[]
  /** 1 is the top. */
  position: number
}

/**
 * The table. Level on points, teams are ranked by goal difference, then goals; then by their
 * games among themselves, by form, and at last by id, so that the order never wavers.
 */
export function computeStandings(
  teamIds: readonly string[],
  results: readonly LeagueResult[],
): StandingRow[] {
  const rows = new Map(teamIds.map((teamId) => [teamId, emptyRow(teamId)]))
  const latestFirst = [...results].sort((a, b) => msOf(b.at) - msOf(a.at))
  for (const { homeId, awayId, home, away } of latestFirst) {
    const homeRow = rows.get(homeId)
    const awayRow = rows.get(awayId)
    if (!homeRow || !awayRow) continue
    addResult(homeRow, home, away)
    addResult(awayRow, away, home)
  }

  const byGoals = (a: StandingRow, b: StandingRow) =>
    b.points - a.points || b.goalDifference - a.goalDifference || b.goalsFor - a.goalsFor

  const table = [...rows.values()]
  const ranked = table.map((row) => {
    const level = new Set(table.filter((other) => byGoals(row, other) === 0).map((r) => r.teamId))
    return { row, amongLevel: pointsAmong(level, row.teamId, results), form: formPoints(row) }
  })
  ranked.sort(
    (a, b) =>
      byGoals(a.row, b.row) ||
      b.amongLevel - a.amongLevel ||
      b.form - a.form ||
      (a.row.teamId < b.row.teamId ? -1 : 1),
  )
  return ranked.map(({ row }, index) => ({ ...row, position: index + 1 }))
}

const emptyRow = (teamId: string): StandingRow => ({
  teamId,
  played: 0,
  won: 0,
  drawn: 0,
  lost: 0,
  goalsFor: 0,
  goalsAgainst: 0,
  goalDifference: 0,
  points: 0,
  form: [],
  position: 0,
})

const letterOf = (goalsFor: number, goalsAgainst: number): FormLetter =>
  goalsFor > goalsAgainst ? 'W' : goalsFor < goalsAgainst ? 'L' : 'D'

function addResult(row: StandingRow, goalsFor: number, goalsAgainst: number) {
  const letter = letterOf(goalsFor, goalsAgainst)
  row.played += 1
  row[({ W: 'won', D: 'drawn', L: 'lost' } as const)[letter]] += 1
  row.goalsFor += goalsFor
  row.goalsAgainst += goalsAgainst
  row.goalDifference += goalsFor - goalsAgainst
  row.points += POINTS_OF[letter]
  if (row.form.length < FORM_GAMES) row.form.push(letter)
}

const formPoints = ({ form }: StandingRow) =>
  form.reduce((points, letter) => points + POINTS_OF[letter], 0)

/** What a team took from its games against the others of a group. */
function pointsAmong(
  group: ReadonlySet<string>,
  teamId: string,
  results: readonly LeagueResult[],
): number {
  let points = 0
  for (const { homeId, awayId, home, away } of results) {
    if (!group.has(homeId) || !group.has(awayId)) continue
    if (homeId === teamId) points += POINTS_OF[letterOf(home, away)]
    if (awayId === teamId) points += POINTS_OF[letterOf(away, home)]
  }
  return points
}

// The pot

/** The platform keeps 10 %. */
export const LEAGUE_COMMISSION_BPS = 1_000

export const PRIZE_SPLIT_KEYS = ['winner', 'top2', 'top3'] as const
export type PrizeSplit = (typeof PRIZE_SPLIT_KEYS)[number]

/** Percent of the prize money, first place first. */
export const PRIZE_SPLITS: Record<PrizeSplit, readonly number[]> = {
  winner: [100],
  top2: [70, 30],
  top3: [60, 25, 15],
}

export const defaultPrizeSplit = (teamCount: number): PrizeSplit =>
  teamCount >= 6 ? 'top3' : 'top2'

/**
 * All amounts in cents. Where the last team would win a prize, too, fewer places are paid. First
 * place takes what rounding leaves over.
 */
export function prizeShares(
  poolCents: number,
  split: PrizeSplit,
  teamCount: number,
  commissionBps = LEAGUE_COMMISSION_BPS,
) {
  const commission = Math.floor((poolCents * commissionBps) / 10_000)
  const prizes = poolCents - commission

  // The keys stand in the order of their places: one, two, three.
  const asked = PRIZE_SPLIT_KEYS.indexOf(split) + 1
  const paidPlaces = Math.max(1, Math.min(asked, teamCount - 1))
  const used = PRIZE_SPLIT_KEYS[paidPlaces - 1] ?? 'winner'
  const places = PRIZE_SPLITS[used].map((percent) => Math.floor((prizes * percent) / 100))
  const leftOver = prizes - places.reduce((sum, place) => sum + place, 0)
  return {
    commission,
    prizes,
    split: used,
    places: places.map((place, index) => (index === 0 ? place + leftOver : place)),
  }
}
