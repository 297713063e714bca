import type { Area } from '../area'
import { openBookings } from './card'
import { closeRequests } from '../payments/requests'
import { checkInRoutes } from './checkInRoutes'
import { advanceBookings } from './life'
import { bookingPageRoutes } from './pageRoutes'
import { bookingRoutes } from './routes'

export const bookings: Area = {
  routes: [bookingRoutes, checkInRoutes],
  pages: [bookingPageRoutes],
  tick: (sandbox) => {
    advanceBookings(sandbox)
    closeRequests(sandbox.world)
  },
  card: { id: 'bookings', title: 'Bookings', content: openBookings },
}
