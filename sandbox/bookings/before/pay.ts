import { DAY_MS } from '@/rules'

import { countedId, idOf } from '../../ids'
import type { WalletMove } from '../../payments/records'
import { PEOPLE, personId as idOfRole } from '../../people/seed'
import type { World } from '../../world'
import { hostedBefore } from './weeks'

const WEEKS = 4

/**
 * What the bookings before the start have brought into their host's wallet over a month. It went on
 * to the phone every week, but for what the host begins with.
 */
export function movesBefore(world: World, personId: string): WalletMove[] {
  const bookings = hostedBefore(world, personId)
    .filter(({ inside }) => inside.paidOutCents > 0)
    .map(({ id, bookingRef, fundsReleasedAt, inside }) => ({
      id,
      personId,
      type: 'owner_earning' as const,
      notes: bookingRef,
      amountCents: inside.paidOutCents,
      at: Date.parse(fundsReleasedAt ?? ''),
    }))
    .sort((a, b) => a.at - b.at)
  const last = bookings.at(-1)
  if (!last) return []

  const host = PEOPLE.find(({ role }) => idOfRole(role) === personId)
  const leftCents = host?.record.wallet_balance_cents ?? 0
  return Array.from({ length: WEEKS }, (_, index) => {
    const weeksAgo = WEEKS - 1 - index
    const until = last.at - weeksAgo * 7 * DAY_MS
    const earned = bookings.filter(({ at }) => at <= until && at > until - 7 * DAY_MS)
    const earnedCents = earned.reduce((sum, { amountCents }) => sum + amountCents, 0)
    const withdrawal: WalletMove = {
      id: countedId(idOf(`withdrawals of ${personId}`), index),
      personId,
      type: 'withdrawal',
      amountCents: (weeksAgo === 0 ? leftCents : 0) - earnedCents,
      notes: 'M-Pesa',
      at: until,
    }
    return withdrawal.amountCents < 0 ? [...earned, withdrawal] : earned
  }).flat()
}
