import type { FreeSlot, HappeningItem } from '@/core/api/records/happening'

/** All that is at one spot shares a pin. */
export type MapPlace = {
  /** "-1.2659,36.8062" */
  key: string
  latitude: number
  longitude: number
  items: HappeningItem[]
  slots: FreeSlot[]
}

/** Four decimals are about ten metres. */
export function mapPlaces(items: HappeningItem[], slots: FreeSlot[]): MapPlace[] {
  const places = new Map<string, MapPlace>()
  const at = ({ lat, lng }: Pick<HappeningItem, 'lat' | 'lng'>) => {
    if (lat == null || lng == null) return undefined
    const key = `${lat.toFixed(4)},${lng.toFixed(4)}`
    const place = places.get(key) ?? { key, latitude: lat, longitude: lng, items: [], slots: [] }
    places.set(key, place)
    return place
  }
  for (const item of items) at(item)?.items.push(item)
  for (const slot of slots) at(slot)?.slots.push(slot)
  return [...places.values()]
}

export function placeLabel({ items, slots }: MapPlace): string {
  const title = items[0]?.title ?? slots[0]?.title ?? 'Place'
  const others = items.length + slots.length - 1
  return others > 0 ? `${title}, and ${others} more here` : title
}
