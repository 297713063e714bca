import type { Area } from '../area'
import { teamRoutes } from './routes'
import { returnGuestMoney } from './shares'
import { sponsorPageRoutes, splitRoutes } from './splitRoutes'

export const teams: Area = {
  routes: [teamRoutes, splitRoutes],
  pages: [sponsorPageRoutes],
  tick: returnGuestMoney,
}
