import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef } from 'react'

import { api } from '@/core/api/client'
import type { SponsoredListing } from '@/core/api/records/listing'
import { sponsoredQuery, type PlaceSearch } from '@/entities/listing/queries'

type PromotionEvent = { promotion_id: string; kind: 'view' | 'tap' }

/** Counting is the owner's business: nobody waits for it, and a lost report stays lost. */
const report = (events: PromotionEvent[]) =>
  void api('POST', '/promotions/events', { events }).catch(() => {})

/** Tells that a sponsored place was opened; nothing for any other. */
export function sponsoredTap({ promotion_id }: { promotion_id?: string }) {
  if (promotion_id) report([{ promotion_id, kind: 'tap' }])
}

const NONE: SponsoredListing[] = []

/** The sponsored places of a search. Each is reported as seen once for as long as the screen lives. */
export function useSponsored(search: PlaceSearch, enabled = true): SponsoredListing[] {
  const { data: slots = NONE } = useQuery({ ...sponsoredQuery(search), enabled })

  const reported = useRef(new Set<string>())
  useEffect(() => {
    if (!enabled) return
    const unseen = slots.filter(({ promotion_id }) => !reported.current.has(promotion_id))
    if (unseen.length === 0) return
    for (const { promotion_id } of unseen) reported.current.add(promotion_id)
    report(unseen.map(({ promotion_id }) => ({ promotion_id, kind: 'view' })))
  }, [slots, enabled])

  return slots
}
