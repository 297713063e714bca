type Point = { lat: number; lng: number }

/** The middle of the city: where people are looked for until they say where they are. */
export const NAIROBI: Point = { lat: -1.2864, lng: 36.8172 }

const EARTH_DIAMETER_M = 12_742_000

const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Along the earth's surface, as the crow flies (haversine formula). */
export function distanceMetres(from: Point, to: Point): number {
  const halfwayNorth = Math.sin(radians(to.lat - from.lat) / 2)
  const halfwayEast = Math.sin(radians(to.lng - from.lng) / 2)
  const h =
    halfwayNorth ** 2 + Math.cos(radians(from.lat)) * Math.cos(radians(to.lat)) * halfwayEast ** 2
  // Opposite ends of the earth can come out a hair above 1, where asin is NaN.
  return EARTH_DIAMETER_M * Math.asin(Math.min(1, Math.sqrt(h)))
}
