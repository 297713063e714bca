import type { League, LeagueStatus, LeagueSummary } from '@/core/api/records/league'
import { formatDate, WEEKDAYS } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { colors } from '@/core/ui/theme'
import { statusFor } from '@/core/wordsFor'
import { sportIcon } from '@/entities/team/sports'

export const leagueStatus = statusFor<LeagueStatus>({
  registration: { label: 'REGISTRATION OPEN', color: colors.info },
  active: { label: 'IN PROGRESS', color: colors.success },
  completed: { label: 'FINISHED', color: colors.forest },
  cancelled: { label: 'CANCELLED', color: colors.muted },
})

/** "Wednesdays 19:00" */
export const scheduleText = ({ matchDay, matchTime }: LeagueSummary) =>
  `${WEEKDAYS[matchDay] ?? ''}s ${matchTime}`

/** The last day on which teams can enter. Mostly, the deadline is the midnight after it. */
export const lastDayToEnter = (deadline: string | Date) =>
  formatDate(new Date(deadline).getTime() - 1)

/** "⚽ Sunday Fives" */
export const titleOf = ({ sport, name }: LeagueSummary) => `${sportIcon(sport)} ${name}`

const PLACES = ['1st', '2nd', '3rd'] as const
export const placeLabel = (place: number) => PLACES[place - 1] ?? `${place}th`

/** Where there is no fee, all teams count as paid. */
export const paidTeamsOf = ({ entryFee, paidTeams, teams }: League) =>
  entryFee > 0 ? (paidTeams ?? teams.filter(({ feePaid }) => feePaid).length) : teams.length

/** What each place wins, the first one first: "1st KES 4,320 · 2nd KES 1,800". */
export const prizesText = (places: readonly number[], amountOf: (cents: number) => string) =>
  joined(...places.map((cents, index) => `${placeLabel(index + 1)}\u00a0${amountOf(cents)}`))
