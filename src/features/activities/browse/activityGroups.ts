import type { AdventureSummary } from '@/core/api/records/activity'

/** An activity among results; `sponsored` when its host pays for the spot. */
export type ActivityItem = AdventureSummary & { sponsored?: boolean }

export type ActivityGroup = {
  /** The type's key, or "sponsored". */
  key: string
  label: string
  items: ActivityItem[]
}

/** Results by type, each type where its first one stands; what is paid for comes before them all. */
export function activityGroups(
  found: readonly ActivityItem[],
  sponsored: readonly ActivityItem[],
): ActivityGroup[] {
  const groups = new Map<string, ActivityGroup>()
  for (const item of found) {
    const group = groups.get(item.type) ?? { key: item.type, label: item.typeLabel, items: [] }
    group.items.push(item)
    groups.set(item.type, group)
  }
  const featured = { key: 'sponsored', label: 'Featured', items: [...sponsored] }
  return [...(sponsored.length > 0 ? [featured] : []), ...groups.values()]
}

/** All that meets at one spot shares a pin. */
export type ActivityPlace = {
  /** "-1.2659,36.8062" */
  key: string
  latitude: number
  longitude: number
  items: ActivityItem[]
}

/** Four decimals are about ten metres. What is only online has no place. */
export function activityPlaces(items: readonly ActivityItem[]): ActivityPlace[] {
  const places = new Map<string, ActivityPlace>()
  for (const item of items) {
    const { latitude, longitude, attendance } = item
    if (latitude == null || longitude == null || attendance === 'online') continue
    const key = `${latitude.toFixed(4)},${longitude.toFixed(4)}`
    const place = places.get(key) ?? { key, latitude, longitude, items: [] }
    place.items.push(item)
    places.set(key, place)
  }
  return [...places.values()]
}
