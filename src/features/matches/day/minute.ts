import type { Match } from '@/core/api/records/match'
import { HOUR_MS, MINUTE_MS } from '@/rules'

/** Kicked off later than this, a game is only being written down after it was played. */
const LATE_MS = 3 * HOUR_MS

/** The minute that is being played. Null before kick-off and after full time. */
export function minuteOf(
  { status, startedAt, scheduledAt }: Pick<Match, 'status' | 'startedAt' | 'scheduledAt'>,
  now: number,
): number | null {
  if (status !== 'live') return null
  if (!startedAt) return 0
  const start = Date.parse(startedAt)
  if (start > Date.parse(scheduledAt) + LATE_MS) return null
  return Math.max(0, Math.floor((now - start) / MINUTE_MS))
}
