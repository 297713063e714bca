import type { Area } from '../area'
import { teamRoutes } from './routes'
import { sponsorPageRoutes, splitRoutes } from './splitRoutes'

export const teams: Area = {
  routes: [teamRoutes, splitRoutes],
  pages: [sponsorPageRoutes],
}
