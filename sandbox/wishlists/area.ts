import type { Area } from '../area'
import { wishlistRoutes } from './routes'

export const wishlists: Area = {
  routes: [wishlistRoutes],
  forget: ({ world }, { id }) => {
    world.wishlists = world.wishlists.filter(({ ownerId }) => ownerId !== id)
  },
}
