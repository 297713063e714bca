/*
 * Works out check-in times from the start alone: for 14:00 it opens at 13:30, whatever the
 * booking's end.
 */
import type { Booking } from '@/core/api/records/booking'
import { BOOKING_QR_GRACE_MS, MINUTE_MS } from '@/rules'

const OPENS_BEFORE_START_MS = 30 * MINUTE_MS

/** When people are let in, in milliseconds. */
export function checkInWindow({ startDatetime }: Pick<Booking, 'startDatetime'>) {
  const start = Date.parse(startDatetime)
  return { opensAt: start - OPENS_BEFORE_START_MS, closesAt: start + BOOKING_QR_GRACE_MS }
}
