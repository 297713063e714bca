import {
  DAY_MS,
  eatDateAt,
  eatDateOf,
  MINUTE_MS,
  SERVICE_BALANCE_REMINDER_BEFORE_MS,
  SLOT_HOLD_MS,
  STAY_ACCESS_REVEAL_MS,
} from '@/rules'

import type { Sandbox } from '../sandbox'
import { balanceDueAt } from './balance'
import { kindOf } from './kinds/kinds'
import { tellBothSides } from './news'
import type { StoredBooking } from './records'

/**
 * Shifts a booking in time instead of the clock, which phones wouldn't follow. The key of its QR
 * code stays as it was issued.
 */
export function moveBooking(sandbox: Sandbox, booking: StoredBooking, ms: number) {
  const moved = <T extends string | null>(at: T) =>
    at && new Date(Date.parse(at) + ms).toISOString()
  const { inside } = booking
  booking.startDatetime = moved(booking.startDatetime) ?? ''
  booking.endDatetime = moved(booking.endDatetime) ?? ''
  booking.fundsReleaseAt = moved(booking.fundsReleaseAt)
  if (booking.timer) booking.timer.actualStart = moved(booking.timer.actualStart)
  booking.visits = booking.visits?.map(({ checkedInAt }) => {
    const at = moved(checkedInAt) ?? ''
    return { day: eatDateOf(new Date(at)), checkedInAt: at }
  })
  if (inside.endedAt) inside.endedAt += ms
  if (inside.service?.delivery) inside.service.delivery.at += ms
  inside.movedMs += ms
  sandbox.tick()
  tellBothSides(sandbox, booking)
}

type Told = Pick<StoredBooking, 'startDatetime' | 'endDatetime' | 'fundsReleaseAt' | 'visits'>

const startOf = ({ startDatetime }: Told) => Date.parse(startDatetime)
const endOf = ({ endDatetime }: Told) => Date.parse(endDatetime)

/** Moments in a booking's life, by its own times. */
const MOMENTS = {
  way_in: (booking: Told) => startOf(booking) - STAY_ACCESS_REVEAL_MS,
  balance: (booking: Told) => balanceDueAt(booking) - SERVICE_BALANCE_REMINDER_BEFORE_MS,
  balance_over: balanceDueAt,
  start: startOf,
  next_day: (booking: Told) => eatDateAt(booking.visits?.[0]?.day ?? '', 0) + DAY_MS,
  nearly_over: (booking: Told) => endOf(booking) - 2 * MINUTE_MS,
  over: endOf,
  payout: ({ fundsReleaseAt }: Told) => Date.parse(fundsReleaseAt ?? ''),
}
export const JUMPS = [
  ...(Object.keys(MOMENTS) as (keyof typeof MOMENTS)[]),
  'unpaid',
  'hold_nearly_over',
] as const
export type Jump = (typeof JUMPS)[number]

/** What can be jumped to from where the booking stands. */
export function jumpsOf(booking: StoredBooking): Jump[] {
  const { status, balanceDue, fundsReleaseAt, fundsReleasedAt, visits = [], inside } = booking
  switch (status) {
    case 'pending_payment':
      return ['hold_nearly_over']
    case 'confirmed':
      if (balanceDue) return ['balance', 'balance_over', 'unpaid']
      return inside.kind === 'stay' ? ['way_in', 'start', 'unpaid'] : ['start', 'unpaid']
    case 'active':
      if (!kindOf(booking).byVisits) return ['nearly_over', 'over']
      return visits.length > 0 ? ['next_day', 'over'] : ['over']
    case 'completed':
      return fundsReleaseAt && !fundsReleasedAt ? ['payout'] : []
    default:
      return []
  }
}

/** Moves a booking so that it is now the moment named. */
export function jump(sandbox: Sandbox, booking: StoredBooking, to: Jump) {
  const now = sandbox.world.now()
  if (to === 'unpaid') {
    // M-Pesa has taken the payment back. A phone without a connection still shows its code.
    booking.status = 'pending_payment'
    booking.holdExpiresAt = new Date(now + SLOT_HOLD_MS).toISOString()
    booking.inside.payments = []
    return tellBothSides(sandbox, booking)
  }
  if (to === 'hold_nearly_over') {
    booking.holdExpiresAt = new Date(now + MINUTE_MS / 4).toISOString()
    return tellBothSides(sandbox, booking)
  }
  const ms = now - MOMENTS[to](booking)
  // What lasts for days begins and ends at midnight, wherever it is moved to.
  const isByDays = kindOf(booking).byVisits
  moveBooking(sandbox, booking, isByDays ? Math.floor(ms / DAY_MS) * DAY_MS : ms)
}
