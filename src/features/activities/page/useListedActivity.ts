import { useQueryClient } from '@tanstack/react-query'

import type { AdventureSummary } from '@/core/api/records/activity'
import type { HappeningFeed, HappeningItem } from '@/core/api/records/happening'
import { whenText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { capitalised } from '@/core/format/names'
import { priceLine } from '@/entities/activity/tileText'

/** What a tile says of an activity. */
type ListedActivity = {
  title: string
  /** "Comedy", or "Event" where no more is known. */
  label: string
  type: string
  photo?: string | null
  /** "Sun, 3 Jan · 19:00 · KES 700 / person" */
  facts: string
}

const factsOf = (startAt: string | null | undefined, price: string) =>
  joined(startAt && whenText(startAt), price)

const fromTile = (a: AdventureSummary): ListedActivity => ({
  title: a.title,
  label: a.typeLabel,
  type: a.type,
  photo: a.cover?.card ?? null,
  facts: factsOf(a.next?.startAt, priceLine(a, 'Any amount')),
})

function fromHappening(item: HappeningItem): ListedActivity {
  const { title, kind, adventureType, photo, startAt, priceCents } = item
  const sold = { ticketing: item.ticketing ?? true, tiered: item.priceFrom ?? false }
  const price = priceCents == null ? '' : priceLine({ ...sold, priceCents }, 'Any amount')
  return {
    title,
    label: capitalised(kind),
    type: adventureType ?? '',
    photo,
    facts: factsOf(startAt, price),
  }
}

/** What the lists on this phone know of an activity: enough to show before it is loaded itself. */
export function useListedActivity(id: string): ListedActivity | undefined {
  const client = useQueryClient()
  const tile = (['adventures', 'activity-sponsored'] as const)
    .flatMap((root) => client.getQueriesData<AdventureSummary[]>({ queryKey: [root] }))
    // What people host is listed with its sales instead.
    .flatMap(([[, kind], data = []]) => (kind === 'hosting' ? [] : data))
    .find((a) => a.id === id)
  if (tile) return fromTile(tile)
  const happening = client
    .getQueriesData<HappeningFeed>({ queryKey: ['happening'] })
    .flatMap(([, data]) => data?.items ?? [])
    .find((item) => item.id === id)
  return happening && fromHappening(happening)
}
