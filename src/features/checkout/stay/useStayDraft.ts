/*
 * Saves the stay as a draft from an effect, once both its quote and its title are there, and again
 * when either of them, the dates, the guests or the listing change.
 */
import { useEffect } from 'react'

import type { StayQuote } from '@/core/api/records/quote'
import { saveDraft } from '@/entities/booking/drafts'
import type { WantedNights } from '@/entities/booking/queries'

/** Keeps nights that somebody has seen the price of, until they are held. */
export function useStayDraft(stay: WantedNights, title?: string, quote?: StayQuote) {
  const { listingId, checkIn, checkOut, guests } = stay
  useEffect(() => {
    // Only an undefined title is waited for; an empty one is saved.
    if (!quote || title === undefined) return
    saveDraft({
      kind: 'stay',
      listingId,
      title,
      startAt: quote.start ?? `${checkIn}T12:00:00+03:00`,
      endAt: quote.end,
      totalCents: quote.totalChargedCents,
      params: { listingId, checkIn, checkOut, guests: String(guests) },
    })
  }, [quote, listingId, checkIn, checkOut, guests, title])
}
