import type { Sandbox } from '../sandbox'
import { releaseUnpaid } from './release'

/** Brings every booking up to the world's clock. */
export function advanceBookings(sandbox: Sandbox) {
  const now = sandbox.world.now()
  for (const booking of sandbox.world.bookings.values()) {
    const { status, holdExpiresAt } = booking
    if (status === 'pending_payment' && now >= Date.parse(holdExpiresAt ?? '')) {
      releaseUnpaid(sandbox, booking, 'payment_failed')
    }
  }
}
