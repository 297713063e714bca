import type { Booking, SharedPrice } from '@/core/api/records/booking'
import { shared, useShared } from '@/core/shared'

/** What people have agreed on since the app was started, by booking: older servers don't keep it. */
const agreed = shared<Readonly<Record<string, SharedPrice | undefined>>>({})

export const noteCoPay = (bookingId: string, price: SharedPrice) =>
  agreed.set({ ...agreed.get(), [bookingId]: price })

/** Somebody has chosen anew who pays. */
export const forgetCoPay = (bookingId: string) =>
  agreed.set({ ...agreed.get(), [bookingId]: undefined })

type Told = Pick<Booking, 'id' | 'status' | 'coPay'>
type Unpaid = Told & Pick<Booking, 'totalCharged' | 'sponsorPaidCents' | 'walletCreditApplied'>

/** Bookings as the server tells them, with what was agreed on where it doesn't say. */
export function useCoPays<One extends Told>(bookings: readonly One[]): One[] {
  const parts = useShared(agreed)
  return bookings.map((booking) => {
    const { id, coPay = parts[id] } = booking
    return coPay === booking.coPay ? booking : { ...booking, coPay }
  })
}

/** How a company and the person share the price of a held booking; null when they don't. */
export function useCoPay(booking: Told | undefined): SharedPrice | null {
  const [known] = useCoPays(booking ? [booking] : [])
  return known ? coPayOf(known) : null
}

const coPayOf = ({ status, coPay }: Told): SharedPrice | null =>
  (status === 'pending_payment' && coPay) || null

/** What people still pay of a held booking themselves: the rest is there, or comes from a company. */
export const ownPartCents = (booking: Unpaid): number =>
  coPayOf(booking)?.youPayCents ??
  booking.totalCharged - (booking.sponsorPaidCents ?? 0) - (booking.walletCreditApplied ?? 0)
