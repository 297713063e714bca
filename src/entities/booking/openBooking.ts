import { router } from 'expo-router'

/** Opens a booking from another tab. Back leads there, also when Bookings was closed until then. */
export const openBooking = (id: string) =>
  router.push({ pathname: '/booking/[id]', params: { id } })
