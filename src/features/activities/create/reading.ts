import { eatSlot, readWholeNumber } from '@/core/format'
import { MINUTE_MS } from '@/rules'

/* How the forms of activities read what is typed and chosen. */

/** "12", "12.5", "12,5" and "1,200"; 0 for anything that is no number. */
export const readNumber = (text: string): number =>
  readWholeNumber(text) ?? Math.max(0, Number(text.trim().replace(',', '.')) || 0)

export const readCount = (text: string): number => Math.floor(readNumber(text))

/** So many days from today, at "06:30" in Nairobi. */
export function startOf(daysAhead: number, time: string): Date {
  const [hour = 0, minute = 0] = time.split(':').map(Number)
  return new Date(eatSlot(daysAhead, hour).getTime() + minute * MINUTE_MS)
}
