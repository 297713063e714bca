import type { Area } from '../area'
import { closePlaces } from './closePlaces'
import { doorRoutes } from './doorRoutes'
import { pictureRoutes } from './pictureRoutes'
import { reviewRoutes } from './reviewRoutes'
import { listingRoutes } from './routes'

export const listings: Area = {
  routes: [listingRoutes, reviewRoutes, pictureRoutes],
  pages: [doorRoutes],
  forget: closePlaces,
}
