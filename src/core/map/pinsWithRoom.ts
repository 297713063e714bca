import type { Region } from './mapTypes'

type Place = { id: string; latitude: number; longitude: number }

/** What a pin takes on the map, in points. */
export type PinSize = { width: number; height: number }

const WITH_PRICE: PinSize = { width: 72, height: 36 }

/**
 * The places whose pins can be read beside each other, the first ones before the others. It
 * depends on the scale alone, in degrees per point: moving the map changes no pin.
 */
export function pinsWithRoom(
  places: readonly Place[],
  scale: number,
  pin = WITH_PRICE,
): Set<string> {
  const height = pin.height * scale
  const shown: Place[] = []
  for (const place of places) {
    // A degree of longitude gets shorter towards the poles, and a map draws both as long.
    const width = (pin.width * scale) / Math.cos((place.latitude * Math.PI) / 180)
    const crowded = shown.some(
      ({ latitude, longitude }) =>
        Math.abs(latitude - place.latitude) < height &&
        Math.abs(longitude - place.longitude) < width,
    )
    if (!crowded) shown.push(place)
  }
  return new Set(shown.map(({ id }) => id))
}

/** Of a map so many points high. In steps, so that a small change of scale leaves the pins alone. */
export const degreesPerPoint = ({ latitudeDelta }: Region, height: number) =>
  2 ** (Math.round(Math.log2(latitudeDelta) * 2) / 2) / height
