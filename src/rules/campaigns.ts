/** Sales that ZUVO runs for a few days and that owners join with a listing and a discount. */
import type { ListingCategory, ListingGroup } from './categories'
import { DAY_MS, msOf, type Instant } from './internal/calendar'
import { isDiscount } from './internal/discounts'
import { isOneOf, isWhole } from './internal/validation'
import { OFFER_MAX_BPS, OFFER_MIN_BPS, offersAllowedFor } from './offers'

export const CAMPAIGN_THEMES = ['black', 'festive', 'red', 'green', 'gold'] as const
export type CampaignTheme = (typeof CAMPAIGN_THEMES)[number]

export const CAMPAIGN_THEME_COLORS: Record<
  CampaignTheme,
  { bg: string; fg: string; accent: string }
> = {
  black: { bg: '#0B0B0B', fg: '#FFFFFF', accent: '#C8F135' },
  festive: { bg: '#7F1D1D', fg: '#FFFFFF', accent: '#FCD34D' },
  red: { bg: '#BE123C', fg: '#FFFFFF', accent: '#FFE4E6' },
  green: { bg: '#0F2419', fg: '#FFFFFF', accent: '#C8F135' },
  gold: { bg: '#78350F', fg: '#FFFFFF', accent: '#FDE68A' },
}

export const CAMPAIGN_GROUPS = [
  'sports',
  'parking',
  'workspace',
  'car',
  'stays',
  'services',
] as const satisfies ListingGroup[]

/** How much of its own fee ZUVO gives up on a campaign's bookings, in basis points of the fee. */
export const CAMPAIGN_FEE_CUTS = [0, 2500, 5000, 10_000] as const

export const CAMPAIGN_MAX_DAYS = 45
/** A published campaign is announced this long before it starts. */
export const CAMPAIGN_TEASE_DAYS = 3

const NAME_MIN = 3
const NAME_MAX = 40
const SLUG = /^[a-z0-9]+(-[a-z0-9]+)*$/
const SLUG_MAX = 40
const ENTRY_MAX_BOOKINGS = 500

export type CampaignProblem =
  | 'CAMPAIGN_NAME'
  | 'CAMPAIGN_SLUG'
  | 'CAMPAIGN_DATES'
  | 'CAMPAIGN_TOO_LONG'
  | 'CAMPAIGN_USE_UNTIL'
  | 'CAMPAIGN_GROUPS'
  | 'CAMPAIGN_DISCOUNT_RANGE'
  | 'CAMPAIGN_FEE_CUT'
  | 'CAMPAIGN_THEME'

/** Checks a campaign that staff set up. */
export function campaignProblem(campaign: {
  name: string
  slug: string
  startsAt: Instant
  endsAt: Instant
  useUntil?: Instant | null
  groups: readonly string[]
  /** The discounts that owners may choose from. */
  minBps: number
  maxBps: number
  feeCutBps: number
  theme: string
}): CampaignProblem | null {
  const { slug, useUntil, groups, minBps, maxBps } = campaign
  const lengthMs = msOf(campaign.endsAt) - msOf(campaign.startsAt)

  if (!isWhole([...campaign.name.trim()].length, NAME_MIN, NAME_MAX)) return 'CAMPAIGN_NAME'
  if (!SLUG.test(slug) || slug.length > SLUG_MAX) return 'CAMPAIGN_SLUG'
  if (!(lengthMs > 0)) return 'CAMPAIGN_DATES'
  if (lengthMs > CAMPAIGN_MAX_DAYS * DAY_MS) return 'CAMPAIGN_TOO_LONG'
  if (useUntil != null && msOf(useUntil) < msOf(campaign.endsAt)) return 'CAMPAIGN_USE_UNTIL'
  if (groups.length === 0 || !groups.every((group) => isOneOf(CAMPAIGN_GROUPS, group))) {
    return 'CAMPAIGN_GROUPS'
  }
  if (
    !isDiscount(minBps, OFFER_MIN_BPS, OFFER_MAX_BPS) ||
    !isDiscount(maxBps, minBps, OFFER_MAX_BPS)
  ) {
    return 'CAMPAIGN_DISCOUNT_RANGE'
  }
  if (!isOneOf(CAMPAIGN_FEE_CUTS, campaign.feeCutBps)) return 'CAMPAIGN_FEE_CUT'
  if (!isOneOf(CAMPAIGN_THEMES, campaign.theme)) return 'CAMPAIGN_THEME'
  return null
}

export type CampaignEntryProblem =
  | 'CAMPAIGN_NOT_OPEN'
  | 'CAMPAIGN_ENDED'
  | 'CAMPAIGN_NOT_FOR_CATEGORY'
  | 'CAMPAIGN_DISCOUNT'
  | 'CAMPAIGN_QUANTITY'

/** Checks a listing that joins; it may do so before the campaign starts. */
export function campaignEntryProblem(
  campaign: {
    status: string
    endsAt: Instant
    groups: readonly ListingGroup[]
    minBps: number
    maxBps: number
  },
  entry: {
    category: ListingCategory | null
    group: ListingGroup | null
    discountBps: number
    /** How many bookings get the price; without it there is no limit. */
    maxBookings?: number | null
  },
  now: Instant,
): CampaignEntryProblem | null {
  const { group, maxBookings } = entry
  if (campaign.status !== 'published') return 'CAMPAIGN_NOT_OPEN'
  if (msOf(campaign.endsAt) <= msOf(now)) return 'CAMPAIGN_ENDED'
  if (!offersAllowedFor(entry.category) || !group || !campaign.groups.includes(group)) {
    return 'CAMPAIGN_NOT_FOR_CATEGORY'
  }
  if (!isDiscount(entry.discountBps, campaign.minBps, campaign.maxBps)) return 'CAMPAIGN_DISCOUNT'
  if (maxBookings != null && !isWhole(maxBookings, 1, ENTRY_MAX_BOOKINGS)) {
    return 'CAMPAIGN_QUANTITY'
  }
  return null
}

/** From here down renters are told how many bookings are left. */
export const CAMPAIGN_LEFT_SHOWN_AT = 25

/** The bookings left at a campaign's price, or null when there is no need to say. */
export function campaignLeft(maxBookings: number | null | undefined, used: number): number | null {
  if (maxBookings == null) return null
  const left = Math.max(0, maxBookings - used)
  return left <= CAMPAIGN_LEFT_SHOWN_AT ? left : null
}

export function campaignPhase(
  campaign: { status: string; startsAt: Instant; endsAt: Instant },
  now: Instant,
): 'live' | 'soon' | 'off' {
  const startsInMs = msOf(campaign.startsAt) - msOf(now)
  const isOver = msOf(campaign.endsAt) <= msOf(now)
  if (campaign.status !== 'published' || isOver) return 'off'
  if (startsInMs <= 0) return 'live'
  return startsInMs <= CAMPAIGN_TEASE_DAYS * DAY_MS ? 'soon' : 'off'
}
