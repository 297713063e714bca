import type { Area } from '../area'
import { manageRoutes } from './manageRoutes'
import { photoRoutes } from './photoRoutes'
import { placesInReview, reviewPageRoutes } from './reviewPage'

/** What people do with the places that they run. */
export const hosting: Area = {
  routes: [manageRoutes, photoRoutes],
  pages: [reviewPageRoutes],
  card: { id: 'new-places', title: 'New places', content: placesInReview },
}
