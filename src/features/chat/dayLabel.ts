import { serverNow } from '@/core/api/serverClock'
import { formatDate } from '@/core/format'
import { DAY_MS } from '@/rules'

/** "Today", "Yesterday" or "Mon, 3 Feb", by the days of Nairobi. */
export function dayLabel(at: string, now = serverNow()): string {
  const day = formatDate(at)
  if (day === formatDate(now)) return 'Today'
  return day === formatDate(now - DAY_MS) ? 'Yesterday' : day
}
