/** Getting help from people: topics, opening hours, and when an answer is due. */
import { DAY_MS, msOf, nairobi, startOfDay, type Instant } from './internal/calendar'
import { clockOf } from './internal/weekLabels'
import { HOUR_MS, MINUTE_MS } from './time'

export const SUPPORT_TOPICS = [
  'payments',
  'bookings',
  'refunds',
  'stays',
  'services',
  'events',
  'business',
  'account',
  'safety',
  'owners',
  'other',
] as const
export type SupportTopic = (typeof SUPPORT_TOPICS)[number]

export const SUPPORT_TOPIC_LABEL: Record<SupportTopic, string> = {
  payments: 'Payments & M-Pesa',
  bookings: 'Bookings & cancellations',
  refunds: 'Deposits & refunds',
  stays: 'Stays',
  services: 'Services',
  events: 'Events & adventures',
  business: 'ZUVO for Business',
  account: 'Account & ID check',
  safety: 'Safety',
  owners: 'Listing & earning',
  other: 'Something else',
}

export const SUPPORT_TOPIC_ICON: Record<SupportTopic, string> = {
  payments: '💳',
  bookings: '📅',
  refunds: '↩️',
  stays: '🏡',
  services: '✂️',
  events: '🎉',
  business: '🏢',
  account: '🪪',
  safety: '🆘',
  owners: '🏠',
  other: '💬',
}

export const SUPPORT_STATUSES = ['open', 'pending', 'resolved'] as const
export type SupportStatus = (typeof SUPPORT_STATUSES)[number]

export const SUPPORT_SUBJECT_MAX = 120
export const SUPPORT_MESSAGE_MAX = 2_000

/** "HLP-2025-00007" */
export const supportRef = (year: number, number: number): string =>
  `HLP-${year}-${String(number).padStart(5, '0')}`

// Hours, the same every day, in minutes since midnight in Nairobi

export const SUPPORT_OPEN_MIN = 7 * 60
export const SUPPORT_CLOSE_MIN = 22 * 60
/** "7 am – 10 pm" */
export const SUPPORT_HOURS = [SUPPORT_OPEN_MIN, SUPPORT_CLOSE_MIN].map(clockOf).join(' – ')
export const SUPPORT_HOURS_LABEL = `Every day, ${SUPPORT_HOURS}`

export function supportOpenAt(at: Instant): boolean {
  const { minute } = nairobi(at)
  return minute >= SUPPORT_OPEN_MIN && minute < SUPPORT_CLOSE_MIN
}

/** Time to answer, of which only support hours count. */
export const SUPPORT_REPLY_TARGET_MS = 2 * HOUR_MS

/** Asked at 10:15, due at 12:15; asked at 21:30, due at 08:30 the next day. */
export function supportReplyDueAt(askedAt: Instant): Date {
  const opensAt = startOfDay(askedAt) + SUPPORT_OPEN_MIN * MINUTE_MS
  const closesAt = startOfDay(askedAt) + SUPPORT_CLOSE_MIN * MINUTE_MS
  const countsFrom = Math.min(Math.max(msOf(askedAt), opensAt), closesAt)

  const dueAt = countsFrom + SUPPORT_REPLY_TARGET_MS
  const closedMs = DAY_MS - (closesAt - opensAt)
  return new Date(dueAt <= closesAt ? dueAt : dueAt + closedMs)
}
