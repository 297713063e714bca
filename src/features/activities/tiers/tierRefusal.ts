import { ApiError } from '@/core/api/client'
import type { TicketTier } from '@/core/api/records/activity'
import { ErrorForPeople } from '@/core/errorForPeople'
import { EVENT_MAX_TIERS, type TierProblem } from '@/rules'

import { TIER_WORDS, type TierEntry } from './entries'

type Event = { tiers: readonly TicketTier[]; capacity: number }

/** The tickets that types have sold which aren't on sale any more take their places all the same. */
function roomText({ tiers, capacity }: Event, entries: readonly TierEntry[]): string {
  const onSale = entries.filter(({ active }) => active).map(({ id }) => id)
  const stopped = tiers.filter(({ id }) => !onSale.includes(id))
  const sold = stopped.reduce((sum, tier) => sum + (tier.sold ?? 0), 0)
  const why = sold > 0 ? `: stopped ticket types have sold ${sold} of ${capacity}` : ''
  return `Ticket quantities can add up to ${capacity - sold} at most${why}.`
}

/** Says what the server has against ticket types; any other failure stays as it is. */
export function tierRefusal(failure: unknown, event: Event, entries: readonly TierEntry[]) {
  const words: Record<TierProblem, string> = {
    ...TIER_WORDS,
    TOO_MANY_TIERS: `An event has up to ${EVENT_MAX_TIERS} ticket types on sale.`,
    TIERS_OVER_CAPACITY: roomText(event, entries),
  }
  const isTold = failure instanceof ApiError && Object.hasOwn(words, failure.code)
  return isTold ? new ErrorForPeople(words[failure.code as TierProblem]) : failure
}
