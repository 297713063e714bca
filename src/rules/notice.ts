/** How long ahead an owner wants to know of a booking. */
import { groupOf, type ListingCategory } from './categories'
import { HOUR_MS } from './time'

export const NOTICE_OPTIONS_MIN = [0, 30, 60, 120, 360, 1440, 2880] as const
export type NoticeOption = (typeof NOTICE_OPTIONS_MIN)[number]

/** Least notice for a service at the customer's place. */
export const HOME_VISIT_MIN_NOTICE_MIN = 120

/** A booking that starts within this time counts as urgent. */
export const URGENT_BOOKING_MS = HOUR_MS

export const NO_NOTICE_CATEGORIES: readonly ListingCategory[] = [
  'sports_pitch',
  'sports_court',
  'sports_pool',
  'sports_gym',
  'parking_bay',
  'parking_compound',
  'workspace_hot_desk',
  'workspace_dedicated_desk',
  'workspace_meeting_room',
  'workspace_boardroom',
]

export const isNoticeOption = (value: unknown): value is NoticeOption =>
  (NOTICE_OPTIONS_MIN as readonly unknown[]).includes(value)

export function defaultNoticeMinutes(category: ListingCategory): NoticeOption {
  if (NO_NOTICE_CATEGORIES.includes(category)) return 0
  switch (groupOf(category)) {
    case 'stays':
      return 0
    case 'services':
      return 60
    case 'venue':
    case 'aircraft':
      return 1440
    default:
      return 120
  }
}

const counted = (n: number, unit: string) => `${n} ${unit}${n === 1 ? '' : 's'}`

/** "30 minutes", "1 hour", "1.5 hours", "1 hour 40 minutes", "2 days". */
export function noticeLabel(minutes: number): string {
  if (minutes <= 0) return 'None: book now if free'
  if (minutes < 60) return counted(minutes, 'minute')

  const [unit, unitMinutes] = minutes < 1440 ? (['hour', 60] as const) : (['day', 1440] as const)
  const amount = minutes / unitMinutes
  if (Number.isInteger(amount * 2)) return counted(amount, unit)
  return `${counted(Math.floor(amount), unit)} ${noticeLabel(minutes % unitMinutes)}`
}
