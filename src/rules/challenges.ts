/** One team challenges another, or whoever takes it up, and they agree on a kick-off. */
import { DAY_MS, msOf, type Instant } from './internal/calendar'
import { splitShares } from './splits'
import { HOUR_MS, MINUTE_MS } from './time'

/** A challenge to one team waits this long for its answer. */
export const DIRECT_CHALLENGE_TTL_MS = 48 * HOUR_MS
/** A challenge to any team stays posted this long. */
export const OPEN_CHALLENGE_TTL_MS = 7 * DAY_MS
export const MAX_COUNTER_ROUNDS = 3

export const MAX_PROPOSED_SLOTS = 3
export const SLOT_MIN_MS = 30 * MINUTE_MS
export const SLOT_MAX_MS = 4 * HOUR_MS
/** From the proposal to the kick-off, at least and at most. */
export const SLOT_MIN_LEAD_MS = 2 * HOUR_MS
export const SLOT_MAX_AHEAD_MS = 60 * DAY_MS

/** Characters, also of the reason to decline. */
export const CHALLENGE_MESSAGE_MAX = 280
export const CHALLENGE_AREA_MAX = 100

/** Checks the kick-off times that a team offers: 1 to 3, none of them twice. */
export function validateSlots(
  slots: readonly { start: Instant; end: Instant }[],
  now: Instant,
): 'INVALID_SLOTS' | null {
  const starts = slots.map(({ start }) => msOf(start))
  const acceptable =
    slots.length >= 1 &&
    slots.length <= MAX_PROPOSED_SLOTS &&
    new Set(starts).size === slots.length &&
    slots.every(({ start, end }) => {
      const length = msOf(end) - msOf(start)
      const lead = msOf(start) - msOf(now)
      return (
        length >= SLOT_MIN_MS &&
        length <= SLOT_MAX_MS &&
        lead >= SLOT_MIN_LEAD_MS &&
        lead <= SLOT_MAX_AHEAD_MS
      )
    })
  return acceptable ? null : 'INVALID_SLOTS'
}

/** Who pays for the pitch. */
export const COST_SPLITS = ['fifty_fifty', 'challenger_pays', 'challenged_pays'] as const
export type CostSplit = (typeof COST_SPLITS)[number]

/** What the other team owes the one that books the pitch. Unknown ways to share it leave it alone. */
export function opponentShareCents(
  costSplit: string,
  { isChallenger, rentalCents }: { isChallenger: boolean; rentalCents: number },
): number {
  if (costSplit === 'fifty_fifty') return splitShares(rentalCents, 2)[1] ?? 0
  return costSplit === (isChallenger ? 'challenged_pays' : 'challenger_pays') ? rentalCents : 0
}

export const LOCATION_PREFERENCES = ['challenger_home', 'challenged_home', 'neutral'] as const
export type LocationPreference = (typeof LOCATION_PREFERENCES)[number]

/** On neutral ground the challenger counts as the home side. */
export const homeTeamFor = <Team>(
  preference: LocationPreference,
  challenger: Team,
  challenged: Team,
): { home: Team; away: Team } =>
  preference === 'challenged_home'
    ? { home: challenged, away: challenger }
    : { home: challenger, away: challenged }
