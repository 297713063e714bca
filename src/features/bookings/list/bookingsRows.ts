import type { Href } from 'expo-router'

import type { BookingListItem, TeamBooking } from '@/core/api/records/booking'
import { hoursText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { colors } from '@/core/ui/theme'
import { lastDay } from '@/entities/booking/bookingTime'
import { lookOf } from '@/entities/booking/status'
import { ownPartCents } from '@/entities/payment/coPay'
import { formatKes } from '@/rules'

/** What the Bookings tab lists, whatever it is. */
export type BookingsRow = {
  key: string
  /** ISO: sorts the row and gives it its date. */
  at: string
  title: string
  /** Stands in the place of the date where the day is known from the heading. */
  icon: string
  line: string
  status: { label: string; color: string }
  /** Has no date to stand in place of the icon. */
  undated?: boolean
  /** Running now. */
  live: boolean
  /** What the row asks for. It is where the row leads anyway. */
  action?: 'Manage' | 'Pay' | 'Scan in'
  to: Href
}

/** "CANCELLED BY OWNER" → "Cancelled by owner" */
export const sentenceCase = (label: string) => label.charAt(0) + label.slice(1).toLowerCase()

const hours = ({ startDatetime, endDatetime }: { startDatetime: string; endDatetime: string }) =>
  hoursText(startDatetime, endDatetime)

/** "18:00 – 19:00", or "Membership · until Thu, 11 Feb". */
export function timeOf(booking: BookingListItem): string {
  if (!booking.isMembership) return hours(booking)
  const kind = booking.packVisits ? `${booking.packVisits}-visit pack` : 'Membership'
  return `${kind} · until ${lastDay(booking)}`
}

/** A booking, as its renter sees it or, with `isGuest`, the owner of the place. */
export function bookingRow(booking: BookingListItem, { isGuest = false } = {}): BookingsRow {
  const { id, status, listing, startDatetime, isMembership } = booking
  const live = status === 'active' && !isMembership
  const waits = status === 'pending_payment' && Boolean(booking.waitsForApproval)
  const toPay = status === 'pending_payment' && !isGuest && !waits
  const { label, color } = lookOf(booking)
  return {
    key: `b-${id}`,
    at: startDatetime,
    title: listing?.title ?? 'Listing',
    icon: '📍',
    line: joined(
      timeOf(booking),
      isGuest && 'Guest booking',
      toPay && formatKes(ownPartCents(booking)),
      waits && 'Waiting for approval',
    ),
    status: { label: live ? 'Live now' : sentenceCase(label), color },
    live,
    action: live ? 'Manage' : toPay ? 'Pay' : undefined,
    to: { pathname: '/booking/[id]', params: { id } },
  }
}

/** A booking of one of the person's teams, where each player checks in. */
export function teamRow(booking: TeamBooking): BookingsRow {
  const { id, status, listing, team, startDatetime, myCheckedInAt } = booking
  const live = status === 'active'
  return {
    key: `tb-${id}`,
    at: startDatetime,
    title: listing?.title ?? 'Listing',
    icon: '👥',
    line: `${hours(booking)} · ${team.name}`,
    status: myCheckedInAt
      ? { label: 'Checked in', color: colors.good }
      : { label: live ? 'On now' : 'Team', color: colors.info },
    live,
    action: myCheckedInAt ? undefined : 'Scan in',
    to: '/checkin/scan',
  }
}
