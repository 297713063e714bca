import type { Booking } from '@/core/api/records/booking'

/** The bookings that this run of the app has held, and whether money was asked for since. */
const known = new Map<string, boolean>()

export const noteHeld = (bookingId: string) => void known.set(bookingId, false)
export const noteMoneyAsked = (bookingId: string) => void known.set(bookingId, true)

/**
 * Whether somebody may have paid something, here or on another phone. Only who knows that nobody
 * was asked can say that nothing was taken.
 */
export const moneyMayHaveLeft = ({ id, paymentStarted, sponsorPaidCents = 0 }: Booking) =>
  known.get(id) === true || sponsorPaidCents > 0 || (paymentStarted ?? known.get(id) === undefined)
