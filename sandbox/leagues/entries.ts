import { prizeShares } from '@/rules'

import { leftIn } from '../payments/records'
import type { Entry, StoredLeague } from './records'

/* Who is in a league, who has paid, and what that comes to. */

const withStatus = ({ entries }: StoredLeague, status: Entry['status']) =>
  entries.filter((entry) => entry.status === status)

/** The teams that play in it, or will once they have paid. */
export const teamsIn = (league: StoredLeague) => withStatus(league, 'approved')
export const requestsTo = (league: StoredLeague) => withStatus(league, 'requested')
export const invitesFrom = (league: StoredLeague) => withStatus(league, 'invited')

export const entryOf = ({ entries }: StoredLeague, teamId: string) =>
  entries.find((entry) => entry.teamId === teamId)

export const isFull = (league: StoredLeague) => teamsIn(league).length >= league.maxTeams

export const hasPaid = ({ entryFeeCents }: StoredLeague, { payments }: Entry) =>
  entryFeeCents > 0 && leftIn(payments) >= entryFeeCents

/** Those that count: all of them where it is free. */
export const paidTeamsIn = (league: StoredLeague) =>
  teamsIn(league).filter((entry) => league.entryFeeCents === 0 || hasPaid(league, entry))

export const potOf = ({ entries }: StoredLeague) =>
  leftIn(entries.flatMap(({ payments }) => payments))

/** What each place wins, as things stand. */
export const prizesOf = (league: StoredLeague) =>
  prizeShares(potOf(league), league.prizeSplit, paidTeamsIn(league).length)
