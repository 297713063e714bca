import type { Area } from '../area'
import { wishlistRoutes } from './routes'

export const wishlists: Area = { routes: [wishlistRoutes] }
