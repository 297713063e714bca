import { serverNow } from '@/core/api/serverClock'
import { formatDate } from '@/core/format/dates'
import { addDays, eatDateOf } from '@/rules'

/** "Today", "Yesterday" or "Mon, 3 Feb", by the days of Nairobi. */
export function dayLabel(at: string, today = eatDateOf(serverNow())): string {
  const day = eatDateOf(Date.parse(at))
  if (day === today) return 'Today'
  return day === addDays(today, -1) ? 'Yesterday' : formatDate(at)
}
