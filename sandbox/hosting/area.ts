import type { Area } from '../area'
import { doorCodeRoutes } from './doorCodeRoutes'
import { gateRoutes } from './gateRoutes'
import { manageRoutes } from './manageRoutes'
import { photoRoutes } from './photoRoutes'
import { placesInReview, reviewPageRoutes } from './reviewPage'
import { stayRoutes } from './stayRoutes'
import { teamRoutes } from './teamRoutes'

/** What people do with the places that they run. */
export const hosting: Area = {
  routes: [manageRoutes, photoRoutes, stayRoutes, teamRoutes, gateRoutes, doorCodeRoutes],
  pages: [reviewPageRoutes],
  card: { id: 'new-places', title: 'New places', content: placesInReview },
}
