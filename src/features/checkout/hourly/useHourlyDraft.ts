import { useEffect } from 'react'

import { saveDraft } from '@/entities/booking/drafts'
import type { WantedTime } from '@/entities/booking/queries'
import type { ListingCategory } from '@/rules'

type Draft = {
  time: WantedTime
  title?: string
  category?: ListingCategory
  /** Undefined while there is nothing to be kept. */
  totalCents?: number
}

/** Keeps a time that somebody has seen the price of, until it is held. */
export function useHourlyDraft({ time, title, category, totalCents }: Draft) {
  const { listingId, start, end, spots } = time
  useEffect(() => {
    if (totalCents === undefined) return
    saveDraft({
      kind: 'hourly',
      listingId,
      title: title || 'Your booking',
      category,
      startAt: start,
      endAt: end,
      totalCents,
      params: {
        listingId,
        start,
        end,
        ...(title && { title }),
        ...(category && { category }),
        ...(spots > 1 && { spots: String(spots) }),
      },
    })
  }, [totalCents, listingId, title, category, start, end, spots])
}
