import { readWholeNumber } from '@/core/format/money'
import { goneText } from '@/core/forms/chosenTime'
import { addDays, eatDateAt, eatDateOf, HOUR_MS, type DateText } from '@/rules'

/* How the forms of activities read what is typed and chosen. */

/** "12", "12.5", "12,5" and "1,200"; 0 for anything that is no number. */
export const readNumber = (text: string): number =>
  readWholeNumber(text) ?? Math.max(0, Number(text.trim().replace(',', '.')) || 0)

export const readCount = (text: string): number => Math.floor(readNumber(text))

type Start = { date: DateText; time: string }

/** "06:30" of a date in Nairobi. */
export function startOf({ date, time }: Start): Date {
  const [hour = 0, minute = 0] = time.split(':').map(Number)
  return new Date(eatDateAt(date, hour * 60 + minute))
}

/** Nothing begins within an hour of being published. */
export const startProblem = (start: Start, now: number) => goneText(startOf(start), now, HOUR_MS)

/**
 * A draft as it was kept. Older ones say instead of a date how many days it was ahead when they were
 * last changed.
 */
export function keptWithDate(typed: { date?: DateText; daysAhead?: number }, keptAt: number) {
  const { daysAhead, ...draft } = typed
  if (draft.date || daysAhead === undefined) return draft
  return { ...draft, date: addDays(eatDateOf(keptAt), daysAhead) }
}
