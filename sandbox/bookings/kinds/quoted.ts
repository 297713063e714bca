import { EXTEND_GRACE_MS, HOUR_MS } from '@/rules'

import { hours } from './hours'
import type { Course } from './kind'

/** Venues and aircraft, at a price and time that both sides have agreed on. */
export const quoted: Course = {
  // A wedding isn't paid for in ten minutes.
  holdMs: 12 * HOUR_MS,
  // Nor are its guests there on the minute, while the place is theirs until the end.
  entry: (booking) => ({
    ...hours.entry(booking),
    closesAt: Date.parse(booking.endDatetime),
  }),
  closesAfterMs: EXTEND_GRACE_MS,
}
