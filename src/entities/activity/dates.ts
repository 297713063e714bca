import { serverNow } from '@/core/api/serverClock'
import { eatSlot, inNairobi } from '@/core/format/dates'

/**
 * Whether a start lies in what is left of the coming or current weekend, which begins on Friday at
 * 17:00 in Nairobi.
 */
export function inWeekend(iso: string, now = serverNow()): boolean {
  // Nairobi's weekday, from Friday (0) to Thursday (6).
  const sinceFriday = (inNairobi(now).getUTCDay() + 2) % 7
  const friday = sinceFriday < 3 ? -sinceFriday : 7 - sinceFriday
  const at = Date.parse(iso)
  const opens = Math.max(now, eatSlot(friday, 17, now).getTime())
  return at >= opens && at < eatSlot(friday + 3, 0, now).getTime()
}
