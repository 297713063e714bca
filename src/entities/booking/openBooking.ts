import { openErrand } from '@/core/nav/returnTrips'

/** Opens a booking from another tab. Back leads there, also when Bookings was closed until then. */
export const openBooking = (id: string) => openErrand({ pathname: '/booking/[id]', params: { id } })
