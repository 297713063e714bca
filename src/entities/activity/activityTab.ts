import type { Position } from '@/core/device/location'
import type { AdventureKind } from '@/rules'

import type { ActivityFilters } from './activityFilters'

/** What Explore hands to the list or map of activities that stands below its header. */
export type ActivityTab = {
  mode: AdventureKind
  /** The type chosen in the header; null for all. */
  kind: string | null
  onPickKind: (type: string | null) => void
  /** Null while it isn't known where the person is. */
  here: Position | null
  view: 'map' | 'list'
  onView: (view: 'map' | 'list') => void
  filters: ActivityFilters
  onFilters: (filters: ActivityFilters) => void
  /** The header's filter button opens the sheet, which knows the activities. */
  sheetOpen: boolean
  onCloseSheet: () => void
}
