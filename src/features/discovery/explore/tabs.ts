import type { ReactNode } from 'react'

import type { Position } from '@/core/device/location'
import { CATEGORY_KEYS, category, type CategoryKey } from '@/core/ui/theme'
import type { ActivityTab } from '@/entities/activity/activityTab'
import type { AdventureKind } from '@/rules'

/** One tab is open: a group of places, all that is on, or a kind of activity. */
export type ExploreTab = CategoryKey | 'happening' | AdventureKind

/** What stands below the header on the tabs that show no places. */
export type TabBodies = {
  happening?: (tab: { here: Position | null }) => ReactNode
  activities?: (tab: ActivityTab) => ReactNode
}

const places = CATEGORY_KEYS.map((key) => ({ key, ...category[key] }))
const happening = { key: 'happening', icon: '🔥', label: 'Happening' } as const
const activities = [
  { key: 'event', icon: '🎉', label: 'Events' },
  { key: 'adventure', icon: '🥾', label: 'Adventures' },
  { key: 'class', icon: '🧘', label: 'Classes' },
] as const

/** The row of tabs: only those that have something to show. */
export const tabsWith = (bodies: TabBodies) => [
  ...(bodies.happening ? [happening] : []),
  ...places,
  ...(bodies.activities ? activities : []),
]

export const isPlacesTab = (tab: ExploreTab): tab is CategoryKey => tab in category
