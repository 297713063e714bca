import type { Coordinate, Region } from './mapTypes'

/** What something takes on a screen, in points. */
export type PinSize = { width: number; height: number }

export type PinnedPlace = Coordinate & { id: string; pin: PinSize }

/** All that a map tells of a place, or only that it is there. */
export type PinFace = 'pin' | 'dot'

/** As large as a dot is. */
export const DOT: PinSize = { width: 14, height: 14 }

/** Gives out the room on a map, at so many degrees per point: whoever asks first has it. */
function shareRoom(scale: number, tallest: number) {
  /** So low that only neighbours can cover each other: a city has thousands of places. */
  const rows = new Map<number, PinnedPlace[]>()
  return (place: PinnedPlace): boolean => {
    // A degree of longitude gets shorter towards the poles, and a map draws both as long.
    const across = scale / Math.cos((place.latitude * Math.PI) / 180)
    const isCrowdedBy = ({ latitude, longitude, pin }: PinnedPlace) =>
      Math.abs(latitude - place.latitude) < Math.max(pin.height, place.pin.height) * scale &&
      Math.abs(longitude - place.longitude) < ((pin.width + place.pin.width) / 2) * across

    const row = Math.floor(place.latitude / (tallest * scale))
    if ([row - 1, row, row + 1].some((near) => rows.get(near)?.some(isCrowdedBy))) return false
    const inRow = rows.get(row)
    if (inRow) inRow.push(place)
    else rows.set(row, [place])
    return true
  }
}

/**
 * How places are drawn so that each can be read, the first ones before the others: where there is no
 * room for a pin, there is a dot, and one dot where several would cover each other. It depends on the
 * scale alone, in degrees per point: moving the map changes no pin.
 */
export function facesWithRoom(
  places: readonly PinnedPlace[],
  scale: number,
): ReadonlyMap<string, PinFace> {
  const tallest = Math.max(DOT.height, ...places.map(({ pin }) => pin.height))
  const [hasPinRoom, hasDotRoom] = [shareRoom(scale, tallest), shareRoom(scale, tallest)]
  const faces = new Map<string, PinFace>()
  for (const place of places) {
    if (faces.has(place.id)) continue
    if (hasPinRoom(place)) faces.set(place.id, 'pin')
    else if (hasDotRoom({ ...place, pin: DOT })) faces.set(place.id, 'dot')
  }
  return faces
}

/**
 * Of a map of this size that shows all of a region. In steps, so that a small change of scale leaves
 * the pins alone, and rounded up: pins rather have too much room than too little.
 */
export function degreesPerPoint(region: Region, { width, height }: PinSize) {
  const down = region.latitudeDelta / height
  const across = (region.longitudeDelta / width) * Math.cos((region.latitude * Math.PI) / 180)
  return 2 ** (Math.ceil(Math.log2(Math.max(down, across)) * 4) / 4)
}
