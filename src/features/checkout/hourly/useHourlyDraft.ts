import { useEffect } from 'react'

import type { Listing } from '@/core/api/records/listing'
import { saveDraft } from '@/entities/booking/drafts'
import type { WantedTime } from '@/entities/booking/queries'

type Draft = {
  time: WantedTime
  place?: Listing
  /** Undefined while there is nothing to be kept. */
  totalCents?: number
}

/** Keeps a time that somebody has seen the price of, until it is held. */
export function useHourlyDraft({ time, place, totalCents }: Draft) {
  const { listingId, start, end, spots } = time
  const { title, category } = place ?? {}
  useEffect(() => {
    if (totalCents === undefined || title === undefined) return
    saveDraft({
      kind: 'hourly',
      listingId,
      title,
      category,
      startAt: start,
      endAt: end,
      totalCents,
      params: { listingId, start, end, ...(spots > 1 && { spots: String(spots) }) },
    })
  }, [totalCents, listingId, title, category, start, end, spots])
}
