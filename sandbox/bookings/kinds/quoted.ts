import { EXTEND_GRACE_MS, HOUR_MS } from '@/rules'

import { hours } from './hours'
import type { Course } from './kind'

/** Venues and aircraft, at a price and time that both sides have agreed on. */
export const quoted: Course = {
  // A wedding isn't paid for in ten minutes.
  holdMs: 12 * HOUR_MS,
  entry: hours.entry,
  closesAfterMs: EXTEND_GRACE_MS,
}
