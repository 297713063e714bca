import type { Promotion, PromotionOptions } from '@/core/api/records/promotion'
import {
  ACTIVITY_MIN_PHOTOS,
  CPC_DEFAULT_BID_KES,
  CPC_DEFAULT_DAILY_KES,
  DEFAULT_CPC_LIMITS,
  PROMOTION_CANCEL_WINDOW_DAYS,
  PROMOTION_MIN_PHOTOS,
  PROMOTION_MIN_RATING,
} from '@/rules'

/** What runs of one kind. A top spot that isn't paid yet doesn't. */
export const runningOf = ({ running }: PromotionOptions, kind: Promotion['kind']) =>
  running.find(
    (promotion) =>
      promotion.kind === kind && !(kind === 'featured' && promotion.status === 'pending_payment'),
  )

const USUAL_BIDS = [10, 20, 50, 100]
const USUAL_LIMITS = [200, 500, 1000, 2500]
const MOST_CHIPS = 5

const between = (least: number, most: number, usual: readonly number[]) =>
  [...new Set([least, ...usual])]
    .filter((kes) => kes >= least && kes <= most)
    .sort((a, b) => a - b)
    .slice(0, MOST_CHIPS)

/** The bids and daily limits to choose from, in shillings. */
export function tapChoices({ cpc }: PromotionOptions) {
  const limits = cpc ?? { ...DEFAULT_CPC_LIMITS, defaultBidKes: CPC_DEFAULT_BID_KES }
  return {
    bids: between(limits.minBidKes, limits.maxBidKes, USUAL_BIDS),
    dailies: between(limits.minDailyKes, limits.maxDailyKes, USUAL_LIMITS),
    usualBid: limits.defaultBidKes,
  }
}

/** What somebody has chosen, as far as it can be had: a limit pays for one tap at least. */
export function chosenTerms(
  { bids, dailies, usualBid }: ReturnType<typeof tapChoices>,
  chosen: { bid?: number; daily?: number },
) {
  const bid =
    [chosen.bid ?? CPC_DEFAULT_BID_KES, usualBid].find((kes) => bids.includes(kes)) ??
    bids[0] ??
    usualBid
  const wanted = chosen.daily ?? CPC_DEFAULT_DAILY_KES
  const daily =
    dailies.includes(wanted) && wanted >= bid
      ? wanted
      : (dailies.find((kes) => kes >= bid) ?? dailies.at(-1) ?? bid)
  return { bid, daily }
}

const NOUNS: Partial<Record<string, string>> = {
  event: 'event',
  class: 'class',
  adventure: 'adventure',
}
export const nounOf = ({ kind }: PromotionOptions) => NOUNS[kind ?? ''] ?? 'listing'

/** Why it can't be promoted now, in words. */
export function problemText(options: PromotionOptions): string | null {
  const noun = nounOf(options)
  switch (options.problem) {
    case 'LISTING_NOT_LIVE':
      return `Your ${noun} needs to be live before it can be promoted.`
    case 'NEEDS_MORE_PHOTOS':
      return noun === 'listing'
        ? `Add at least ${PROMOTION_MIN_PHOTOS} photos first — promoted places need to look their best.`
        : `Add at least ${ACTIVITY_MIN_PHOTOS} photos first — promoted listings need to look their best.`
    case 'RATING_TOO_LOW':
      return `Promotions are for places rated ${PROMOTION_MIN_RATING.toFixed(1)} or more. Better reviews will get you there.`
    case 'RECENT_OWNER_CANCELLATION':
      return `You cancelled a booking in the last ${PROMOTION_CANCEL_WINDOW_DAYS} days. Promotions open again ${PROMOTION_CANCEL_WINDOW_DAYS} days after it.`
    case 'NOT_PROMOTABLE_CATEGORY':
      return 'This kind of listing can’t be promoted yet.'
    case 'PROMOTIONS_OFF':
      return 'Promotions are paused for now.'
    case 'NO_UPCOMING_DATE':
      return 'Add an upcoming date first — promotions show what’s coming up.'
    default:
      return options.problem
  }
}
