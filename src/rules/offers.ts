/** Discounts that an owner gives on one listing, and the words in which renters read them. */
import { groupOf, isEnquiryCategory, type ListingCategory, type ListingGroup } from './categories'
import { DAY_MS, msOf, nairobi, type Instant, type Weekday } from './internal/calendar'
import { isDiscount } from './internal/discounts'
import { isOneOf } from './internal/validation'
import { clockOf, DOW_LABEL, minuteLabel } from './internal/weekLabels'
import { assertCents, roundHalfUpToKes } from './money'
import { isRaisedLately } from './priceRises'
import type { PriceRule } from './priceRules'
import { MINUTE_MS } from './time'

export { clockOf, minuteLabel }

export const OFFER_KINDS = ['first_visit', 'launch', 'last_minute', 'campaign'] as const
export type OfferKind = (typeof OFFER_KINDS)[number]

export const OFFER_KIND_LABEL: Record<OfferKind, string> = {
  first_visit: 'First visit',
  launch: 'Launch offer',
  last_minute: 'Last-minute',
  campaign: 'Deal',
}

export const OFFER_MIN_BPS = 500
export const OFFER_MAX_BPS = 5000

/** The longest run of an offer. */
export const OFFER_MAX_DAYS: Record<OfferKind, number> = {
  first_visit: 90,
  launch: 14,
  last_minute: 90,
  campaign: 45,
}
/** A stay's launch offer runs longer, but only for its first few bookings. */
export const LAUNCH_STAY_MAX_DAYS = 90
export const LAUNCH_STAY_MAX_BOOKINGS = 3

/** How new a listing has to be for a launch offer. */
export const LAUNCH_OFFER_LISTING_MAX_AGE_DAYS = 60
/** People who saved a listing hear of its offers at most once in this time. */
export const OFFER_ALERT_COOLDOWN_DAYS = 7

/** A last-minute offer covers times that start within this many minutes of booking. */
export const LAST_MINUTE_WINDOWS_MIN = [60, 120, 180, 240, 360] as const
const LAST_MINUTE_DEFAULT_WINDOW_MIN = 180
/** A time that has just begun can still be booked, so the offer still covers it. */
const LAST_MINUTE_LATE_START_MS = 15 * MINUTE_MS

// Which listings, and when

/** Venues and aircraft are quoted for each enquiry: there is no price to take a discount from. */
export const offersAllowedFor = (subcategory?: ListingCategory | null): boolean =>
  !!subcategory && !isEnquiryCategory(subcategory)

export const isStayOffer = (subcategory: ListingCategory): boolean =>
  groupOf(subcategory) === 'stays'

export const lastMinuteAllowedFor = (subcategory?: ListingCategory | null): boolean =>
  !!subcategory && offersAllowedFor(subcategory) && !isStayOffer(subcategory)

export const quietHoursApply = (subcategory: ListingCategory): boolean =>
  groupOf(subcategory) !== 'services'

export function lastMinuteApplies(windowMinutes: number, start: Instant, now: Instant): boolean {
  const aheadMs = msOf(start) - msOf(now)
  return aheadMs > -LAST_MINUTE_LATE_START_MS && aheadMs <= windowMinutes * MINUTE_MS
}

export const offerMaxDays = (kind: OfferKind, subcategory: ListingCategory): number =>
  kind === 'launch' && isStayOffer(subcategory) ? LAUNCH_STAY_MAX_DAYS : OFFER_MAX_DAYS[kind]

export type OfferProblem =
  | 'OFFERS_NOT_FOR_CATEGORY'
  | 'INVALID_OFFER'
  | 'LAST_MINUTE_NOT_FOR_CATEGORY'
  | 'INVALID_OFFER_WINDOW'
  | 'INVALID_OFFER_DISCOUNT'
  | 'INVALID_OFFER_END'
  | 'LAUNCH_OFFER_TOO_LATE'
  | 'PRICE_RAISED_RECENTLY'

export function offerProblem(
  offer: { kind: string; discountBps: number; endsAt: Instant; windowMinutes?: number | null },
  listing: {
    category: ListingCategory | null
    createdAt: Instant
    priceRaisedAt: Instant | null
  },
  now: Instant = Date.now(),
): OfferProblem | null {
  const { kind } = offer
  const { category, createdAt, priceRaisedAt } = listing
  const daysSince = (at: Instant) => (msOf(now) - msOf(at)) / DAY_MS

  if (!category || !offersAllowedFor(category)) return 'OFFERS_NOT_FOR_CATEGORY'
  if (!isOneOf(OFFER_KINDS, kind)) return 'INVALID_OFFER'
  if (kind === 'last_minute') {
    if (!lastMinuteAllowedFor(category)) return 'LAST_MINUTE_NOT_FOR_CATEGORY'
    if (!isOneOf(LAST_MINUTE_WINDOWS_MIN, offer.windowMinutes)) return 'INVALID_OFFER_WINDOW'
  }
  if (!isDiscount(offer.discountBps, OFFER_MIN_BPS, OFFER_MAX_BPS)) return 'INVALID_OFFER_DISCOUNT'

  // A day more than the longest run, so that the last day can be a whole one.
  const daysAhead = -daysSince(offer.endsAt)
  const endIsValid = daysAhead > 0 && daysAhead <= offerMaxDays(kind, category) + 1
  if (!endIsValid) return 'INVALID_OFFER_END'

  if (kind === 'launch' && daysSince(createdAt) > LAUNCH_OFFER_LISTING_MAX_AGE_DAYS) {
    return 'LAUNCH_OFFER_TOO_LATE'
  }
  return isRaisedLately(priceRaisedAt, now) ? 'PRICE_RAISED_RECENTLY' : null
}

// What it takes off

export function offerDiscountCents(priceCents: number, offerBps: number): number {
  assertCents(priceCents, 'priceCents')
  return roundHalfUpToKes(priceCents * offerBps, 10_000)
}

/** A stay gets one discount, the larger: the offer, or the one for staying a week or a month. */
export const stayOfferWins = (
  nightsCents: number,
  lengthDiscountCents: number,
  offerBps: number,
): boolean => offerDiscountCents(nightsCents, offerBps) > lengthDiscountCents

// What renters see

export interface PublicOffer {
  kind: OfferKind | 'quiet_hours'
  percent: number
  label: string
  detail: string
  /** ISO 8601; quiet hours don't end. */
  endsAt?: string | null
  campaign?: OfferCampaign | null
  /** Last-minute only. */
  windowMinutes?: number | null
  /** Quiet hours only: the weekdays and minutes of the price rule behind them. */
  days?: Weekday[]
  from?: number
  to?: number
  nights?: true
}

export interface OfferCampaign {
  name: string
  /** Bookings still to be had at this price; null or missing when there is no need to say. */
  left?: number | null
}

const isSoldOut = (campaign?: OfferCampaign | null): boolean => campaign?.left === 0

/** Null when the campaign has no booking left at this price: there is no offer then. */
export function publicOffer(
  offer: {
    kind: OfferKind
    discountBps: number
    endsAt: Instant
    windowMinutes?: number | null
  },
  subcategory?: ListingCategory | null,
  campaign?: OfferCampaign,
): PublicOffer | null {
  const { kind } = offer
  const percent = offer.discountBps / 100
  const endsAt = new Date(msOf(offer.endsAt)).toISOString()
  const lastDay = nairobi(offer.endsAt).date

  if (kind === 'campaign' && campaign) {
    if (isSoldOut(campaign)) return null
    const { name, left } = campaign
    return {
      kind,
      percent,
      label: `${name} · ${percent}% off`,
      detail:
        left == null ? `A ${name} deal — book by ${lastDay}.` : `Only ${left} left at this price.`,
      endsAt,
      campaign,
    }
  }

  if (kind === 'last_minute') {
    const windowMinutes = offer.windowMinutes ?? LAST_MINUTE_DEFAULT_WINDOW_MIN
    const hours = `${windowMinutes / 60} hour${windowMinutes === 60 ? '' : 's'}`
    return {
      kind,
      percent,
      label: `Last-minute · ${percent}% off`,
      detail: `Times starting within ${hours} of booking.`,
      endsAt,
      windowMinutes,
    }
  }

  const group = subcategory ? groupOf(subcategory) : null
  // A newer server may send a kind that this build has no name for.
  const name = OFFER_KIND_LABEL[kind] ?? 'Offer'
  return {
    kind,
    percent,
    label: `${name} · ${percent}% off${group === 'stays' ? ' the nights' : ''}`,
    detail: kind === 'campaign' ? `A deal — book by ${lastDay}.` : openingDetail(kind, group),
    endsAt,
  }
}

function openingDetail(kind: 'first_visit' | 'launch', group: ListingGroup | null): string {
  if (kind === 'first_visit') {
    if (group === 'stays') return 'Your first stay here.'
    if (group === 'services') return 'Your first appointment here. Off the menu price.'
    return 'Your first booking here.'
  }
  return group === 'stays'
    ? `Opening offer: the first ${LAUNCH_STAY_MAX_BOOKINGS} bookings.`
    : 'Opening offer, for everyone.'
}

/** A listing's cheaper hours of the week, or nights of a stay, told as offers. */
export function quietHourOffers(
  rules: readonly PriceRule[] | null | undefined,
  { nights = false }: { nights?: boolean } = {},
): PublicOffer[] {
  return (rules ?? []).flatMap((rule): PublicOffer[] => {
    if (rule.kind !== 'weekly' || rule.adjustBps >= 0) return []
    const { from, to } = rule
    const percent = -rule.adjustBps / 100
    const when = nights ? 'nights' : `${minuteLabel(from)}–${minuteLabel(to)}`
    const hint = nights
      ? 'Cheaper nights: stay these nights for less.'
      : 'Quiet hours: book these times for less.'
    return [
      {
        kind: 'quiet_hours',
        percent,
        label: `${daysLabel(rule.days)} ${when} · ${percent}% off`,
        detail: rule.label?.trim() || hint,
        endsAt: null,
        days: [...rule.days],
        from,
        to,
        ...(nights && { nights }),
      },
    ]
  })
}

/** "Mon–Fri", "Sat, Sun", "Mon–Thu, Sun": a week ends on Sunday. */
export function daysLabel(weekdays: readonly Weekday[]): string {
  const days = [...new Set(weekdays)].sort((a, b) => a - b)
  if (days.length === 7) return 'Every day'

  const runs: Weekday[][] = []
  for (const day of days) {
    const run = runs[runs.length - 1]
    if (run && run[run.length - 1] === day - 1) run.push(day)
    else runs.push([day])
  }
  return runs
    .map((run) => run.map((day) => DOW_LABEL[day]))
    .map((names) =>
      names.length > 2 ? `${names[0]}–${names[names.length - 1]}` : names.join(', '),
    )
    .join(', ')
}

/** The best offer in a few words for a listing's tile: "−20% first visit". */
export function offerBadge(offers: readonly PublicOffer[]): string | null {
  const [first, ...others] = offers.filter((offer) => !isSoldOut(offer.campaign))
  if (!first) return null
  const best = others.reduce((top, offer) => (offer.percent > top.percent ? offer : top), first)
  return `−${best.percent}% ${badgeWords(best)}`
}

function badgeWords({ kind, nights, campaign }: PublicOffer): string {
  switch (kind) {
    case 'quiet_hours':
      return nights ? 'some nights' : 'quiet hours'
    case 'first_visit':
      return 'first visit'
    case 'last_minute':
      return 'last-minute'
    case 'campaign':
      if (!campaign) return 'deal'
      return campaign.left == null ? campaign.name : `${campaign.name} · ${campaign.left} left`
    default:
      return 'launch'
  }
}
