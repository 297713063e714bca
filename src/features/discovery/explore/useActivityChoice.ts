import { useState } from 'react'

import { NO_ACTIVITY_FILTERS } from '@/entities/activity/activityFilters'
import type { AdventureKind } from '@/rules'

const ALL: Record<AdventureKind, string | null> = { adventure: null, event: null, class: null }

/** What is chosen on the tabs of activities: a type on each, and filters that all of them share. */
export function useActivityChoice() {
  const [types, setTypes] = useState(ALL)
  const [filters, setFilters] = useState(NO_ACTIVITY_FILTERS)
  return {
    types,
    pickType: (kind: AdventureKind, type: string | null) => setTypes({ ...types, [kind]: type }),
    filters,
    setFilters,
  }
}
