import { useEffect } from 'react'

import type { DayPassQuote } from '@/core/api/records/quote'
import { saveDraft } from '@/entities/booking/drafts'
import type { ListingCategory } from '@/rules'

export type DayPassRoute = {
  listingId: string
  title?: string
  category?: ListingCategory
  /** Of the place, in digits. */
  capacity?: string
}

/** Keeps a day pass that somebody has seen the price of, until it is held. */
export function useDayPassDraft(route: DayPassRoute, quote?: DayPassQuote) {
  const { listingId, title, category, capacity } = route
  useEffect(() => {
    if (!quote) return
    saveDraft({
      kind: 'daypass',
      listingId,
      title: title || 'Day pass',
      startAt: quote.start,
      endAt: quote.end,
      totalCents: quote.totalChargedCents,
      params: {
        listingId,
        ...(title && { title }),
        ...(category && { category }),
        ...(capacity && { capacity }),
      },
    })
  }, [quote, listingId, title, category, capacity])
}
