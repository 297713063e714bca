import type { Area } from '../area'
import { doorRoutes } from './doorRoutes'
import { pictureRoutes } from './pictureRoutes'
import { reviewRoutes } from './reviewRoutes'
import { listingRoutes } from './routes'

export const listings: Area = {
  routes: [listingRoutes, reviewRoutes, pictureRoutes],
  pages: [doorRoutes],
  forget: ({ world }, { id }) => {
    for (const listing of world.listings.values()) {
      if (listing.ownerId === id) listing.status = 'draft'
    }
  },
}
