/** Pickup posts: a team looks for players, or a player for a team. */
import { DAY_MS, msOf, startOfDay, type Instant } from './internal/calendar'

export const PICKUP_POST_TYPES = ['team_seeking_players', 'player_seeking_team'] as const
export type PickupPostType = (typeof PICKUP_POST_TYPES)[number]

export const PICKUP_WHEN = ['today', 'this_weekend', 'this_week', 'flexible'] as const
export type PickupWhen = (typeof PICKUP_WHEN)[number]

export const SKILL_LEVELS = ['casual', 'intermediate', 'competitive'] as const
export type SkillLevel = (typeof SKILL_LEVELS)[number]

/** The most that one post may ask for. */
export const MAX_PLAYERS_NEEDED = 10

/** Characters */
export const PICKUP_MESSAGE_MAX = 280
export const PICKUP_AREA_MAX = 100

/** What players may name, in a post or on their card. */
export const PLAYER_MAX_POSITIONS = 4
export const PLAYER_MAX_SPORTS = 4
export const PLAYER_MAX_AREAS = 5
/** Characters */
export const PLAYER_AVAILABILITY_MAX = 100
export const PLAYER_BIO_MAX = 280

/** How long a post stays up that isn't for today. */
export const PICKUP_TTL_MS = 7 * DAY_MS

/** The next midnight in Nairobi. At midnight itself, the one a day later. */
export const endOfDayEat = (at: Instant): number => startOfDay(at) + DAY_MS

/** When a new post closes by itself. */
export const pickupExpiry = (when: PickupWhen, now: Instant): number =>
  when === 'today' ? endOfDayEat(now) : msOf(now) + PICKUP_TTL_MS
