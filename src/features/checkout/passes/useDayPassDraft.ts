import { useEffect } from 'react'

import type { Listing } from '@/core/api/records/listing'
import type { DayPassQuote } from '@/core/api/records/quote'
import { saveDraft } from '@/entities/booking/drafts'

/** Keeps a day pass that somebody has seen the price of, until it is held. */
export function useDayPassDraft(place?: Listing, quote?: DayPassQuote) {
  const { id: listingId, title } = place ?? {}
  useEffect(() => {
    if (!quote || listingId === undefined || title === undefined) return
    saveDraft({
      kind: 'daypass',
      listingId,
      title,
      startAt: quote.start,
      endAt: quote.end,
      totalCents: quote.totalChargedCents,
      params: { listingId },
    })
  }, [quote, listingId, title])
}
