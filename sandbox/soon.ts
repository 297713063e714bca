import { DAY_MS, eatDateAt, eatDateOf } from '@/rules'

export const WEEKDAYS = [
  'sunday',
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
  'saturday',
] as const
export type Weekday = (typeof WEEKDAYS)[number]

/** The next time that it is so late in Nairobi: on such a day, or at the earliest in some days. */
function nextTime(
  now: number,
  { weekday, inDays = 0, hour }: { weekday?: Weekday; inDays?: number; hour: number },
): number {
  const today = eatDateAt(eatDateOf(now), hour * 60)
  const first = (today > now ? today : today + DAY_MS) + inDays * DAY_MS
  const days = weekday ? (WEEKDAYS.indexOf(weekday) - new Date(first).getUTCDay() + 7) % 7 : 0
  return first + days * DAY_MS
}

/** Those who play on a weekday have at least a day to get ready. */
export const comingUp = (now: number, weekday: Weekday, hour: number) =>
  nextTime(now, { weekday, inDays: 1, hour })
