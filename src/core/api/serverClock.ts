const TOLERATED_MS = 60_000

/** Server time less device time; 0 while the two agree within a minute. */
let offsetMs = 0

/** Learns from a reply's Date header how wrong the device's clock is. */
export function noteServerDate(date: string | null) {
  const server = date ? Date.parse(date) : Number.NaN
  if (Number.isNaN(server)) return
  const difference = server - Date.now()
  offsetMs = Math.abs(difference) > TOLERATED_MS ? difference : 0
}

/** The time that the server goes by. Holds and rotating codes run out by this clock. */
export const serverNow = () => Date.now() + offsetMs
