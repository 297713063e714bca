import { countOf } from '@/core/format/figures'
import { unbroken } from '@/core/format/lines'
import {
  DAY_MS,
  kes,
  LAST_MINUTE_WINDOWS_MIN,
  LAUNCH_OFFER_LISTING_MAX_AGE_DAYS,
  OFFER_KIND_LABEL,
  offerDiscountCents,
  ownerFeeFor,
  type OfferKind,
  formatKes,
} from '@/rules'

/** What an owner can start by themselves. */
export type StartedKind = Exclude<OfferKind, 'campaign'>

/** A new offer, as the form has it. */
export type Terms = { kind: StartedKind; percent: number; days: number; windowMinutes: number }

const KIND_CHIP: Record<StartedKind, string> = {
  first_visit: '👋 First visit',
  launch: '🚀 Launch',
  last_minute: '⏱️ Last-minute',
}
export const kindLabel = (kind: StartedKind) => KIND_CHIP[kind]

export const PERCENTS = [10, 15, 20, 25, 30, 40, 50] as const
export const percentLabel = (percent: number) => `${percent}%`

export const WINDOWS = LAST_MINUTE_WINDOWS_MIN
export const windowLabel = (minutes: number) => countOf(minutes / 60, 'hour')

/** The offers that a place may have now. */
export function kindsFor(isStay: boolean, listedAt: string, now: number): StartedKind[] {
  const isNew = now - Date.parse(listedAt) <= LAUNCH_OFFER_LISTING_MAX_AGE_DAYS * DAY_MS
  return [
    'first_visit',
    ...(isNew ? (['launch'] as const) : []),
    ...(isStay ? [] : (['last_minute'] as const)),
  ]
}

/** How many days it may run for; the first number is the one suggested. */
export function runsFor(kind: StartedKind, isStay: boolean): { days: number[]; usual: number } {
  if (kind === 'first_visit') return { days: [14, 30, 90], usual: 30 }
  if (kind === 'last_minute') return { days: [30, 90], usual: 30 }
  return isStay ? { days: [30, 60, 90], usual: 60 } : { days: [7, 14], usual: 7 }
}

export const daysLabel = (days: number) =>
  days < 30 ? countOf(days / 7, 'week') : countOf(days / 30, 'month')

/** The kind within a sentence that says "offer" itself: "first visit", "launch". */
export const kindWords = (kind: OfferKind) =>
  (OFFER_KIND_LABEL[kind] ?? kind).toLowerCase().replace(/ offer$/, '')

export function aboutKind(kind: StartedKind, launchBookings: number | null): string {
  const isStay = launchBookings !== null
  switch (kind) {
    case 'last_minute':
      return 'Free times that start soon get cheaper, so they fill instead of staying empty. Everyone gets it, booking at the last minute.'
    case 'first_visit':
      return `For people ${isStay ? 'staying' : 'booking your place'} for the first time — turns first-timers into regulars.`
    case 'launch':
      return isStay
        ? `Your first ${launchBookings} bookings, while your home is new: get your first guests and reviews. Off the nights; cleaning stays full price.`
        : 'For everyone, while your listing is new: get your first bookings and reviews.'
  }
}

type Priced = { pricePerHour?: number | null; pricePerDay?: number | null }

/** What one hour, day or night brings with and without a discount. Null without such a price. */
export function earningsAt(listing: Priced, isStay: boolean, percent: number) {
  const perHour = isStay ? 0 : listing.pricePerHour
  const priceCents = perHour || listing.pricePerDay || 0
  if (!priceCents) return null
  const discountCents = offerDiscountCents(priceCents, percent * 100)
  const net = (cents: number) => cents - ownerFeeFor(cents)
  return {
    unit: isStay ? 'night' : perHour ? 'hour' : 'day',
    priceCents,
    discountCents,
    netCents: net(priceCents - discountCents),
    fullNetCents: net(priceCents),
  }
}

/** What starting it means, for who presses the button without reading on: "For 1 month · …". */
export function termsText({ days }: Terms, earnings: ReturnType<typeof earningsAt>): string {
  const time = `For ${daysLabel(days)}`
  return earnings
    ? `${time} · you get ${unbroken(formatKes(earnings.netCents))} per ${earnings.unit}`
    : time
}

/** What stands for a menu, where each service has a price of its own. */
export const SAMPLE_SERVICE_CENTS = kes(2000)
