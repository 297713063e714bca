import {
  type DayFromSunday,
  isValidMatchTime,
  kes,
  LEAGUE_MAX_TEAMS,
  LEAGUE_MIN_TEAMS,
  LEAGUE_NAME_LENGTH,
  LEAGUE_SEASON_MAX,
  normalizeTeamHandle,
  PRIZE_SPLIT_KEYS,
  SPORT_FORMATS,
  TEAM_SPORTS,
} from '@/rules'

import { type Body, choiceIn, countIn, instantIn, textIn, wordsIfAny, wordsIn } from '../http'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { addLeague, allLeagues } from './leagues'
import type { StoredLeague } from './records'

const MOST_FEE = kes(9_999_999)

function handleIn(world: World, body: Body) {
  const handle = normalizeTeamHandle(textIn(body, 'handle')) ?? refuse(400, 'INVALID_HANDLE')
  // Whoever has cancelled a league organises it anew, often under the same handle.
  const isTaken = allLeagues(world).some(
    (league) => league.handle === handle && league.status !== 'cancelled',
  )
  return isTaken ? refuse(409, 'HANDLE_TAKEN') : handle
}

function scheduleIn(world: World, body: Body) {
  const { match_day: matchDay, match_time: matchTime } = body
  const isDay = Number.isInteger(matchDay) && Number(matchDay) >= 0 && Number(matchDay) <= 6
  if (!isDay || !isValidMatchTime(String(matchTime))) refuse(400, 'INVALID_SCHEDULE')
  const seasonStart = instantIn(body, 'season_start').getTime()
  const registrationDeadline = instantIn(body, 'registration_deadline').getTime()
  if (registrationDeadline >= seasonStart || registrationDeadline <= world.now()) {
    refuse(400, 'INVALID_DEADLINE')
  }
  return {
    matchDay: matchDay as DayFromSunday,
    matchTime: String(matchTime),
    seasonStart,
    registrationDeadline,
  }
}

export function createLeague(world: World, organiser: Person, body: Body): StoredLeague {
  const sport = choiceIn(body, 'sport', TEAM_SPORTS)
  const format = SPORT_FORMATS[sport].find((one) => one === body.format)
  const isFree = body.entry_fee_cents === undefined
  const league: StoredLeague = {
    id: newId(),
    name: wordsIn(body, 'name', LEAGUE_NAME_LENGTH),
    handle: handleIn(world, body),
    sport,
    format: format ?? refuse(400, 'INVALID_FORMAT'),
    seasonName: wordsIfAny(body, 'season_name', LEAGUE_SEASON_MAX),
    status: 'registration',
    organiserId: organiser.id,
    ...scheduleIn(world, body),
    maxTeams: countIn(body, 'max_teams', [LEAGUE_MIN_TEAMS, LEAGUE_MAX_TEAMS]),
    entryFeeCents: isFree ? 0 : countIn(body, 'entry_fee_cents', [kes(1), MOST_FEE]),
    prizeSplit: isFree ? 'winner' : choiceIn(body, 'prize_split', PRIZE_SPLIT_KEYS),
    entries: [],
    paidOutAt: null,
    payouts: [],
  }
  addLeague(world, league)
  return league
}
