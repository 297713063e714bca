import type { Area } from '../area'
import { openBookings } from './card'
import { checkInRoutes } from './checkInRoutes'
import { holdRoutes } from './holdRoutes'
import { bookingObstacles, forgetReviewer, visitsLost } from './leaving'
import { advanceBookings } from './life'
import { bookingPageRoutes } from './pageRoutes'
import { bookingRoutes } from './routes'
import { takenByBookings } from './slots'
import { visitRoutes } from './visitRoutes'

export const bookings: Area = {
  routes: [holdRoutes, bookingRoutes, visitRoutes, checkInRoutes],
  pages: [bookingPageRoutes],
  takes: takenByBookings,
  obstacles: bookingObstacles,
  lost: visitsLost,
  forget: forgetReviewer,
  tick: advanceBookings,
  card: { id: 'bookings', title: 'Bookings', content: openBookings },
}
