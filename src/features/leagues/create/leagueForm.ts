import { momentOf } from '@/core/format/dates'
import { percentOf } from '@/core/format/figures'
import { readAmount } from '@/core/format/money'
import {
  addDays,
  CENTS_PER_KES,
  type DateText,
  type DayFromSunday,
  defaultPrizeSplit,
  LEAGUE_COMMISSION_BPS,
  LEAGUE_NAME_LENGTH,
  normalizeTeamHandle,
  prizeShares,
  type PrizeSplit,
  type TeamSport,
  withCommas,
  formatKes,
} from '@/rules'

import { prizesText } from '../looks'

export type LeagueForm = {
  name: string
  /** As it is typed; null while it follows the name. */
  handle: string | null
  seasonName: string
  sport: TeamSport
  format: string
  matchDay: DayFromSunday
  matchTime: string
  starts: DateText
  /** Days before the start. */
  closesBefore: number
  maxTeams: number
  /** As it is typed, in shillings. */
  fee: string
  /** Null until it is chosen: it follows the number of teams. */
  split: PrizeSplit | null
}

/** What the form begins with, on this day. */
export const newLeague = (today: DateText): LeagueForm => ({
  name: '',
  handle: null,
  seasonName: 'Season 1',
  sport: 'football',
  format: '5-a-side',
  matchDay: 3,
  matchTime: '19:00',
  starts: addDays(today, 7),
  closesBefore: 1,
  maxTeams: 8,
  fee: '',
  split: null,
})

const startOf = ({ starts }: LeagueForm) => momentOf(starts, 0)
export const deadlineOf = ({ starts, closesBefore }: Pick<LeagueForm, 'starts' | 'closesBefore'>) =>
  momentOf(addDays(starts, -closesBefore), 0)

/** Too early a start for the chosen deadline moves that to the day before. */
export const startingOn = (starts: DateText, { closesBefore }: LeagueForm, now: number) => ({
  starts,
  closesBefore: deadlineOf({ starts, closesBefore }).getTime() > now ? closesBefore : 1,
})

/** In cents. Undefined while it isn’t an amount. */
export const feeOf = ({ fee }: LeagueForm) => {
  const cents = readAmount(fee)
  return cents === null ? 0 : cents
}

export const splitOf = ({ split, maxTeams }: LeagueForm) => split ?? defaultPrizeSplit(maxTeams)

export function feeHint(form: LeagueForm): string {
  const fee = feeOf(form)
  if (!fee) return 'Free to enter.'
  const { maxTeams } = form
  return `Captains pay by M-Pesa. ${maxTeams} teams → ${formatKes(fee * maxTeams)} pot; ZUVO keeps ${percentOf(LEAGUE_COMMISSION_BPS)}.`
}

/** To the cent: "KES 1,078.92", but "KES 4,320". */
function exactKes(cents: number): string {
  const whole = withCommas(Math.floor(cents / CENTS_PER_KES))
  const rest = cents % CENTS_PER_KES
  return `KES ${whole}${rest ? `.${String(rest).padStart(2, '0')}` : ''}`
}

/** "If full: 1st KES 4,320 · 2nd KES 1,800 · 3rd KES 1,080" */
export function prizesIfFull(form: LeagueForm): string {
  const pot = (feeOf(form) ?? 0) * form.maxTeams
  return `If full: ${prizesText(prizeShares(pot, splitOf(form), form.maxTeams).places, exactKes)}`
}

const [SHORTEST_NAME] = LEAGUE_NAME_LENGTH

/** Why it can’t be sent yet. */
export function missingIn(form: LeagueForm, handle: string, now: number): string | null {
  const name = form.name.trim()
  if (name === '') return 'Give the league a name.'
  if (name.length < SHORTEST_NAME) return `Its name needs at least ${SHORTEST_NAME} characters.`
  if (!normalizeTeamHandle(handle)) return 'Choose a handle.'
  if (deadlineOf(form).getTime() <= now) {
    return 'Registration would be closed already. Pick a later start.'
  }
  return feeOf(form) === undefined ? 'Check the entry fee.' : null
}

/** What is sent; null while something is missing. */
export function readLeague(form: LeagueForm, handle: string, now: number) {
  const fee = feeOf(form)
  if (missingIn(form, handle, now) || fee === undefined) return null
  return {
    name: form.name.trim(),
    handle,
    sport: form.sport,
    format: form.format,
    season_name: form.seasonName.trim() || undefined,
    season_start: startOf(form).toISOString(),
    registration_deadline: deadlineOf(form).toISOString(),
    match_day: form.matchDay,
    match_time: form.matchTime,
    max_teams: form.maxTeams,
    ...(fee > 0 && { entry_fee_cents: fee, prize_split: splitOf(form) }),
  }
}

export type NewLeagueBody = NonNullable<ReturnType<typeof readLeague>>
