import type { HappeningItem } from '@/core/api/records/happening'
import { serverNow } from '@/core/api/serverClock'
import { formatDate, inNairobi, longDate } from '@/core/format/dates'
import { addDays, eatDateOf, MINUTE_MS } from '@/rules'

/** Under what an item stands: its Nairobi date, or "tbc" while it has none. */
export const dayKey = (startAt: HappeningItem['startAt']) =>
  startAt ? eatDateOf(Date.parse(startAt)) : 'tbc'

const noonOf = (key: string) => new Date(`${key}T12:00:00+03:00`)

/** "Today", "Tomorrow", "Saturday, 9 Jan". */
export function dayTitle(key: string, today = eatDateOf(serverNow())): string {
  if (key === 'tbc') return 'Date to be confirmed'
  if (key === today) return 'Today'
  return key === addDays(today, 1) ? 'Tomorrow' : longDate(noonOf(key))
}

/** What "Today" and "Tomorrow" leave out. */
export const daySubtitle = (key: string, today = eatDateOf(serverNow())) =>
  key === today || key === addDays(today, 1) ? formatDate(noonOf(key)) : null

/** "In 45 min" for what begins within three hours; null for anything later, or long begun. */
export function startsIn(startAt: HappeningItem['startAt'], now = serverNow()): string | null {
  if (!startAt) return null
  const minutes = Math.round((Date.parse(startAt) - now) / MINUTE_MS)
  if (Math.abs(minutes) > 180) return null
  if (minutes <= 5) return 'Starting now'
  return minutes < 60 ? `In ${minutes} min` : `In ${Math.round(minutes / 60)} h`
}

/** A slot can be free today only until the afternoon; then it is free tonight. */
export const freeWord = (now = serverNow()) =>
  inNairobi(now).getUTCHours() < 15 ? 'today' : 'tonight'

export type HappeningRow =
  | { type: 'day'; id: string; day: string; count: number }
  | { type: 'item'; id: string; item: HappeningItem }

/** One row for each day, and below it what is on. Days and items keep the order of the reply. */
export function rowsByDay(items: HappeningItem[]): HappeningRow[] {
  const days = new Map<string, HappeningItem[]>()
  for (const item of items) {
    const day = dayKey(item.startAt)
    days.set(day, [...(days.get(day) ?? []), item])
  }
  return [...days].flatMap(([day, ofDay]) => [
    { type: 'day' as const, id: day, day, count: ofDay.length },
    ...ofDay.map((item) => ({ type: 'item' as const, id: `${item.kind}-${item.id}`, item })),
  ])
}
