import type { Booking } from '@/core/api/records/booking'
import { serverNow } from '@/core/api/serverClock'
import { MINUTE_MS } from '@/rules'

/** The bookings that this run of the app has held, and whether money was asked for since. */
const known = new Map<string, boolean>()

/** Only of a new one it is sure: asked again for the same time, the server gives the same booking. */
export function noteHeld({ id, createdAt }: Pick<Booking, 'id'> & Partial<Booking>) {
  const isNew = createdAt !== undefined && serverNow() - Date.parse(createdAt) < MINUTE_MS
  if (isNew && !known.has(id)) known.set(id, false)
}

export const noteMoneyAsked = (bookingId: string) => void known.set(bookingId, true)

/**
 * Whether somebody may have paid something, here or on another phone. Only who knows that nobody
 * was asked can say that nothing was taken.
 */
export const moneyMayHaveLeft = ({ id, paymentStarted, sponsorPaidCents = 0 }: Booking) =>
  known.get(id) === true || sponsorPaidCents > 0 || (paymentStarted ?? known.get(id) === undefined)
