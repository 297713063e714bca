import type { LeaguePrize, LeagueStatus, LeagueSummary } from '@/core/api/records/league'
import type { DayFromSunday, PrizeSplit } from '@/rules'

import type { Payment } from '../payments/records'

/** How a team stands to a league. One that leaves has no entry any more. */
export type Entry = {
  /** Also names the request or the invitation. */
  id: string
  teamId: string
  status: 'requested' | 'invited' | 'declined' | 'approved'
  /** To the organiser. */
  message: string | null
  /** Of its fee. */
  payments: Payment[]
}

/** Fixtures, table, scorers and the pot aren’t kept: they follow from matches and payments. */
export type StoredLeague = Pick<
  LeagueSummary,
  'id' | 'name' | 'handle' | 'sport' | 'format' | 'matchTime' | 'maxTeams'
> & {
  seasonName: string | null
  status: LeagueStatus
  organiserId: string
  matchDay: DayFromSunday
  seasonStart: number
  registrationDeadline: number
  entryFeeCents: number
  prizeSplit: PrizeSplit
  entries: Entry[]
  paidOutAt: number | null
  payouts: LeaguePrize['payouts']
}
