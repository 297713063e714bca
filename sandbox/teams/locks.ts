import type { Team } from '@/core/api/records/team'
import { DAY_MS, HANDLE_CHANGE_COOLDOWN_DAYS } from '@/rules'

import { isInLeague } from '../leagues/leagues'
import { resultsOf } from '../matches/figures'
import { day } from '../page/layout'
import { refuse } from '../refusal'
import type { World } from '../world'
import type { StoredTeam } from './records'

type Lockable = keyof NonNullable<Team['editLocks']>
/** Why something can't be changed: for people, and as a change is refused. */
type Lock = { reason: string; code: string }
type Locks = Partial<Record<Lockable, Lock>>

/** What a team is in the middle of, or has behind it, and what that keeps as it is. */
const LOCKS: readonly ((world: World, team: StoredTeam) => Locks)[] = [
  ({ now }, { handleChangedAt }) => {
    const freeAt = (handleChangedAt ?? -Infinity) + HANDLE_CHANGE_COOLDOWN_DAYS * DAY_MS
    if (freeAt <= now()) return {}
    const reason = `The handle was changed lately. You can change it again on ${day.format(freeAt)}.`
    return { handle: { reason, code: 'HANDLE_CHANGED_RECENTLY' } }
  },
  (world, { id }) => {
    if (resultsOf(world, id).length === 0) return {}
    const reason = 'Your team has results, so its sport stays.'
    return { sport: { reason, code: 'TEAM_HAS_RESULTS' } }
  },
  (world, { id }) => {
    if (!isInLeague(world, id)) return {}
    const reason = 'Your team is in a league, so its sport and format stay until that ends.'
    const lock = { reason, code: 'TEAM_IN_LEAGUE' }
    return { sport: lock, format: lock }
  },
]

const locksOn = (world: World, team: StoredTeam): Locks =>
  Object.assign({}, ...LOCKS.map((lock) => lock(world, team)))

export const viewLocks = (world: World, team: StoredTeam): Team['editLocks'] =>
  Object.fromEntries(
    Object.entries(locksOn(world, team)).map(([what, { reason }]) => [what, { reason }]),
  )

export function refuseLocked(world: World, team: StoredTeam, what: Lockable) {
  const lock = locksOn(world, team)[what]
  if (lock) refuse(409, lock.code)
}
