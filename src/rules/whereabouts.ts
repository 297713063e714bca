/** Where a home is, as far as people may know before they have booked it. */
import { groupOf, type ListingCategory } from './categories'

export const hidesExactLocation = (subcategory: ListingCategory): boolean =>
  groupOf(subcategory) === 'stays'

/** About 550 metres. */
const GRID_DEGREES = 0.005
const MAX_SHIFT_DEGREES = 0.0015

/**
 * A public point near the home. It is the middle of a patch of the map moved a little, and always
 * the same for a seed: points that changed could be averaged to find the door.
 */
export function approxPoint(seed: string, lat: number, lng: number): { lat: number; lng: number } {
  const hash = fnv1a(seed)
  const blur = (degrees: number, hash16: number) => {
    const patch = Math.round(degrees / GRID_DEGREES) * GRID_DEGREES
    const shift = (hash16 / 0xffff - 0.5) * 2 * MAX_SHIFT_DEGREES
    return Math.round((patch + shift) * 100_000) / 100_000
  }
  return { lat: blur(lat, hash >>> 16), lng: blur(lng, hash & 0xffff) }
}

function fnv1a(text: string): number {
  let hash = 2_166_136_261
  for (let i = 0; i < text.length; i++) {
    hash = Math.imul(hash ^ text.charCodeAt(i), 16_777_619) >>> 0
  }
  return hash
}

/** An address reads from the house outwards: "Flat 3", "12 Riverside Drive", "Westlands", "Nairobi". */
const partsOf = (address?: string | null): string[] =>
  (address ?? '')
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean)

type Place = { addressText?: string | null; locationApprox: boolean }

/** Where a place is, in a list: "Thika Road, Nairobi". Only a home keeps its street to itself. */
export const shortAddress = ({ addressText, locationApprox }: Place): string | null =>
  locationApprox ? areaOnly(addressText) : partsOf(addressText).slice(-2).join(', ') || null

/**
 * The area and city of a home, or null when its address says neither.
 * "Flat 3, 12 Riverside Drive, Westlands, Nairobi" becomes "Westlands, Nairobi".
 */
export function areaOnly(address?: string | null): string | null {
  const parts = partsOf(address)
  // The first part of several names the house or its road.
  const beyondTheDoor = parts.length > 1 ? parts.slice(1) : parts
  const areas = beyondTheDoor
    .slice(-2)
    .filter((part) => !namesStreet(part) && !hasHouseNumber(part))
  return areas.join(', ') || null
}

/** "Riverside Drive", "Kimathi St." */
const namesStreet = (part: string): boolean =>
  /\b(road|rd|street|st|drive|dr|avenue|ave|lane|close|crescent|way)\.?$/i.test(part)

/** "Nairobi 00100" has none: five digits are a postal code. */
const hasHouseNumber = (part: string): boolean => /\d/.test(part.replace(/\b\d{5}\b/, ''))
