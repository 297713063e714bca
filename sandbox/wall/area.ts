import type { Area } from '../area'
import { wallCard, wallPageRoutes } from './pageRoutes'
import { wallRoutes } from './routes'

export const wall: Area = {
  routes: [wallRoutes],
  pages: [wallPageRoutes],
  card: { id: 'wall', title: 'The wall', content: wallCard },
}
