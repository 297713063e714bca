import type { Booking, SharedPrice } from '@/core/api/records/booking'

/** What was agreed on in this run, by booking. Not every server's record of it tells. */
const agreed = new Map<string, SharedPrice>()

export const noteCoPay = (bookingId: string, shared: SharedPrice) =>
  void agreed.set(bookingId, shared)

/** Somebody has chosen anew who pays. */
export const forgetCoPay = (bookingId: string) => void agreed.delete(bookingId)

type Told = Pick<Booking, 'id' | 'status' | 'coPay'>
type Unpaid = Told & Pick<Booking, 'totalCharged' | 'sponsorPaidCents' | 'walletCreditApplied'>

/** How a company and the person share the price of a held booking; null when they don't. */
export function coPayOf({ id, status, coPay = agreed.get(id) }: Told): SharedPrice | null {
  return (status === 'pending_payment' && coPay) || null
}

/** What people still pay of a held booking themselves: the rest is there, or comes from a company. */
export const ownPartCents = (booking: Unpaid): number =>
  coPayOf(booking)?.youPayCents ??
  booking.totalCharged - (booking.sponsorPaidCents ?? 0) - (booking.walletCreditApplied ?? 0)
