import type { Listing } from '@/core/api/records/listing'
import { pctLabel } from '@/core/format/figures'
import {
  HOUR_MS,
  offerDiscountCents,
  priceDays,
  priceStay,
  type Interval,
  type PricedTime,
  type PriceRule,
  type PublicOffer,
} from '@/rules'

import { bestOffer } from './offers'
import {
  chosenTime,
  dayOf,
  isOpenFor,
  rentsByTheDay,
  spotsNeeded,
  type Choice,
  type Timetable,
} from './slots'

/* What a time costs, before fees. The server prices it again before anything is held. */

const GUIDE_HOUR = 10

export type TimePrice = {
  baseCents: number
  /** Why it costs more or less than usual, each reason once: "Evening peak +25%". */
  reasons: string[]
  /** What the owner takes off, where that makes it cheaper. */
  offer?: PublicOffer
}

const hasPrice = ({ pricePerHour, pricePerDay }: Listing) => !!(pricePerHour || pricePerDay)

/** The owner's price of this time; null while the place is closed then, or has no price. */
export function priceOfTime(
  table: Timetable,
  time: Interval,
  choice: Choice,
  now: number,
): TimePrice | null {
  const { listing } = table
  if (!hasPrice(listing) || !isOpenFor(table, time)) return null
  return lowestPrice(table, time, choice, {
    rules: listing.priceRules ?? [],
    offer: bestOffer(listing, time.start, now),
  })
}

/** What so many hours usually cost, for a first idea before there is a start. */
export function guidePrice(table: Timetable, choice: Choice, now: number): TimePrice | null {
  const { listing } = table
  if (!hasPrice(listing) || rentsByTheDay(table, choice) || choice.start !== null) return null
  const start = dayOf(table, choice, now) + GUIDE_HOUR * HOUR_MS
  const time = { start, end: start + choice.length * HOUR_MS }
  return lowestPrice(table, time, choice, { rules: [], offer: bestOffer(listing, null, now) })
}

/** What a day costs at most, for all places chosen. It goes by the hour at which it begins. */
export function priceOfDay(
  table: Timetable,
  choice: Choice,
  pricePerDay: number,
  now: number,
): number {
  const start = chosenTime(table, choice, now)?.start
  const rules = (start && table.listing.priceRules) || []
  return priceDays(pricePerDay, rules, start ?? now, 1, spotsNeeded(table, choice)).baseCents
}

type Terms = { rules: readonly PriceRule[]; offer?: PublicOffer }

/** Cheaper hours and an offer don't add up: the lower price counts. */
function lowestPrice(
  table: Timetable,
  time: Interval,
  choice: Choice,
  { rules, offer }: Terms,
): TimePrice {
  const { listing, isCar } = table
  const priceBy = (those: readonly PriceRule[]) =>
    priceStay({
      pricePerHourCents: listing.pricePerHour,
      pricePerDayCents: listing.pricePerDay,
      rules: those,
      ...time,
      places: spotsNeeded(table, choice),
      blocks: isCar ? 'rolling' : 'calendar',
    })
  const price = priceBy(rules)
  if (!offer) return { baseCents: price.baseCents, reasons: reasonsOf(price) }

  const usual = priceBy(rules.map((rule) => ({ ...rule, adjustBps: Math.max(0, rule.adjustBps) })))
  const baseCents = usual.baseCents - offerDiscountCents(usual.baseCents, offer.percent * 100)
  return baseCents < price.baseCents
    ? { baseCents, reasons: reasonsOf(usual), offer }
    : { baseCents: price.baseCents, reasons: reasonsOf(price) }
}

const reasonsOf = ({ lines }: PricedTime): string[] => [
  ...new Set(
    lines
      .filter(({ adjustBps }) => adjustBps !== 0)
      .map(({ adjustBps, label }) => {
        const reason = label || (adjustBps > 0 ? 'Peak' : 'Off-peak')
        return `${reason} ${pctLabel(adjustBps)}`
      }),
  ),
]
