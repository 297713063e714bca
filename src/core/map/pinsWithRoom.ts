import type { Region } from './mapTypes'

/** What a pin takes on the map, in points. */
export type PinSize = { width: number; height: number }

type Place = { id: string; latitude: number; longitude: number; pin: PinSize }

/**
 * The places whose pins can be read beside each other, the first ones before the others. It
 * depends on the scale alone, in degrees per point: moving the map changes no pin.
 */
export function pinsWithRoom(places: readonly Place[], scale: number): Set<string> {
  const shown: Place[] = []
  for (const place of places) {
    // A degree of longitude gets shorter towards the poles, and a map draws both as long.
    const across = scale / Math.cos((place.latitude * Math.PI) / 180)
    const crowded = shown.some(
      ({ latitude, longitude, pin }) =>
        Math.abs(latitude - place.latitude) < Math.max(pin.height, place.pin.height) * scale &&
        Math.abs(longitude - place.longitude) < ((pin.width + place.pin.width) / 2) * across,
    )
    if (!crowded) shown.push(place)
  }
  return new Set(shown.map(({ id }) => id))
}

/**
 * Of a map so many points high. In steps, so that a small change of scale leaves the pins alone, and
 * rounded up: pins rather have too much room than too little.
 */
export const degreesPerPoint = ({ latitudeDelta }: Region, height: number) =>
  2 ** (Math.ceil(Math.log2(latitudeDelta / height) * 4) / 4)
