import type { Booking, BookingStatus } from '@/core/api/records/booking'

type StatusLook = {
  label: string
  /** Of the text. */
  color: string
  /** Behind the text, in a pill. */
  tint: string
  icon: string
}

/** How every screen names a booking's status. */
export const STATUS: Readonly<Record<BookingStatus, StatusLook>> = {
  pending_payment: { label: 'PENDING PAYMENT', color: '#B45309', tint: '#FFFBEB', icon: '⏳' },
  payment_failed: { label: 'PAYMENT FAILED', color: '#BE123C', tint: '#FFF1F2', icon: '✕' },
  confirmed: { label: 'CONFIRMED', color: '#1D4ED8', tint: '#EFF6FF', icon: '✓' },
  active: { label: 'ACTIVE NOW', color: '#15803D', tint: '#F0FDF4', icon: '●' },
  completed: { label: 'COMPLETED', color: '#1B4332', tint: '#F0F5F1', icon: '✓' },
  cancelled_renter: { label: 'CANCELLED', color: '#4B5563', tint: '#F3F4F6', icon: '–' },
  cancelled_owner: { label: 'CANCELLED BY OWNER', color: '#4B5563', tint: '#F3F4F6', icon: '–' },
  disputed: { label: 'DISPUTED', color: '#6D28D9', tint: '#F5F3FF', icon: '⚖' },
  refunded: { label: 'REFUNDED', color: '#0F766E', tint: '#F0FDFA', icon: '↩' },
}

type Membership = Pick<Booking, 'status' | 'isMembership' | 'packVisits' | 'visitsUsed'> & {
  visitedToday?: boolean
}

/**
 * What a running membership or visit pack says in place of its status: "VALID · 7 VISITS LEFT".
 * A screen that knows the visits tells whether one was today; lists leave it to the record.
 */
export function membershipBadge(
  booking: Membership,
  visitedToday = booking.visitedToday,
): string | undefined {
  if (!booking.isMembership || booking.status !== 'active') return undefined
  if (visitedToday) return 'CHECKED IN TODAY'
  // Lists may leave the count out: then nothing is known about what is left.
  if (!booking.packVisits || booking.visitsUsed === undefined) return 'VALID'
  return `VALID · ${Math.max(0, booking.packVisits - booking.visitsUsed)} VISITS LEFT`
}
