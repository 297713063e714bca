import type { Area } from '../area'
import { doorRoutes } from './doorRoutes'
import { offerRoutes } from './offerRoutes'
import { paperRoutes } from './paperRoutes'
import { pictureRoutes } from './pictureRoutes'
import { reviewRoutes } from './reviewRoutes'
import { listingRoutes } from './routes'

export const listings: Area = {
  routes: [listingRoutes, reviewRoutes, offerRoutes, paperRoutes, pictureRoutes],
  pages: [doorRoutes],
}
