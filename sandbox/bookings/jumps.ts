import { MINUTE_MS, SLOT_HOLD_MS } from '@/rules'

import type { Sandbox } from '../sandbox'
import { tellBothSides } from './news'
import type { StoredBooking } from './records'

/**
 * Shifts a booking in time instead of the clock, which phones wouldn't follow. The key of its QR
 * code stays as it was issued.
 */
export function moveBooking(sandbox: Sandbox, booking: StoredBooking, ms: number) {
  const moved = <T extends string | null>(at: T) =>
    at && new Date(Date.parse(at) + ms).toISOString()
  booking.startDatetime = moved(booking.startDatetime) ?? ''
  booking.endDatetime = moved(booking.endDatetime) ?? ''
  booking.fundsReleaseAt = moved(booking.fundsReleaseAt)
  if (booking.timer) booking.timer.actualStart = moved(booking.timer.actualStart)
  if (booking.inside.endedAt) booking.inside.endedAt += ms
  booking.inside.movedMs += ms
  sandbox.tick()
  tellBothSides(sandbox, booking)
}

export const JUMPS = [
  'hold_nearly_over',
  'start',
  'unpaid',
  'nearly_over',
  'over',
  'payout',
] as const
export type Jump = (typeof JUMPS)[number]

/** What can be jumped to from where the booking stands. */
export function jumpsOf({ status, fundsReleasedAt }: StoredBooking): Jump[] {
  if (status === 'pending_payment') return ['hold_nearly_over']
  if (status === 'confirmed') return ['start', 'unpaid']
  if (status === 'active') return ['nearly_over', 'over']
  return status === 'completed' && !fundsReleasedAt ? ['payout'] : []
}

/** Moves a booking so that it is now the moment named. */
export function jump(sandbox: Sandbox, booking: StoredBooking, to: Jump) {
  const now = sandbox.world.now()
  switch (to) {
    case 'start':
      return moveBooking(sandbox, booking, now - Date.parse(booking.startDatetime))
    case 'nearly_over':
      return moveBooking(sandbox, booking, now + 2 * MINUTE_MS - Date.parse(booking.endDatetime))
    case 'over':
      return moveBooking(sandbox, booking, now - Date.parse(booking.endDatetime))
    case 'payout':
      return moveBooking(sandbox, booking, now - Date.parse(booking.fundsReleaseAt ?? ''))
    case 'unpaid':
      // M-Pesa has taken the payment back. A phone without a connection still shows its code.
      booking.status = 'pending_payment'
      booking.holdExpiresAt = new Date(now + SLOT_HOLD_MS).toISOString()
      booking.inside.payments = []
      return tellBothSides(sandbox, booking)
    case 'hold_nearly_over':
      booking.holdExpiresAt = new Date(now + MINUTE_MS / 4).toISOString()
      return tellBothSides(sandbox, booking)
  }
}
