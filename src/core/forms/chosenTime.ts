import { dateAndTime } from '@/core/format/dates'
import { addDays, type DateText } from '@/rules'

/*
 * A form keeps and sends the date that somebody has chosen, however it names it: what was "In 7 days"
 * is "In 6 days" in the morning.
 */

/** The dates that lie so many days ahead, with the chosen one until it is over. */
export function datesToChoose(
  today: DateText,
  daysAhead: readonly number[],
  chosen: DateText,
): DateText[] {
  const dates = daysAhead.map((days) => addDays(today, days))
  return chosen < today || dates.includes(chosen) ? dates : [...dates, chosen].sort()
}

/**
 * Asks for another time where the chosen one has gone by meanwhile, or is closer than `leadMs`.
 * Undefined while it can be had.
 */
export function goneText(chosen: Date, now: number, leadMs = 0): string | undefined {
  const left = chosen.getTime() - now
  if (left > leadMs) return undefined
  return `${dateAndTime(chosen)} ${left > 0 ? 'is too soon by now' : 'has passed'}. Pick another time.`
}
