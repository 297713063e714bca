import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef } from 'react'

import { api } from '@/core/api/client'
import type { AdventureSummary } from '@/core/api/records/activity'
import type { SponsoredListing } from '@/core/api/records/listing'
import { sponsoredActivitiesQuery, type ActivitySearch } from '@/entities/activity/queries'
import { sponsoredQuery, type PlaceSearch } from '@/entities/listing/queries'

type PromotionEvent = { promotion_id: string; kind: 'view' | 'tap' }

/** Counting is the owner's business: nobody waits for it, and a lost report stays lost. */
const report = (events: PromotionEvent[]) =>
  void api('POST', '/promotions/events', { events }).catch(() => {})

/** Tells that something sponsored was opened; nothing for anything else. */
export function sponsoredTap({ promotion_id }: { promotion_id?: string }) {
  if (promotion_id) report([{ promotion_id, kind: 'tap' }])
}

/** Reports each promotion as seen, once for as long as the screen lives. */
function useSeen(promotions: readonly string[], enabled: boolean) {
  const reported = useRef(new Set<string>())
  useEffect(() => {
    if (!enabled) return
    const unseen = promotions.filter((id) => !reported.current.has(id))
    if (unseen.length === 0) return
    for (const id of unseen) reported.current.add(id)
    report(unseen.map((promotion_id) => ({ promotion_id, kind: 'view' })))
  }, [promotions, enabled])
}

const NO_PLACES: SponsoredListing[] = []

/** The sponsored places of a search. */
export function useSponsored(search: PlaceSearch, enabled = true): SponsoredListing[] {
  const { data: slots = NO_PLACES } = useQuery({ ...sponsoredQuery(search), enabled })
  useSeen(
    slots.map(({ promotion_id }) => promotion_id),
    enabled,
  )
  return slots
}

const NO_ACTIVITIES: AdventureSummary[] = []

/** The sponsored activities of a search. */
export function useActivitySponsored({
  enabled = true,
  ...search
}: ActivitySearch & { enabled?: boolean }): AdventureSummary[] {
  const { data: slots = NO_ACTIVITIES } = useQuery({ ...sponsoredActivitiesQuery(search), enabled })
  useSeen(
    slots.flatMap(({ promotionId }) => promotionId ?? []),
    enabled,
  )
  return slots
}
