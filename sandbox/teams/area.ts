import type { Area } from '../area'
import { pollRoutes } from './pollRoutes'
import { teamRoutes } from './routes'
import { returnGuestMoney } from './shares'
import { sponsorPageRoutes, splitRoutes } from './splitRoutes'

export const teams: Area = {
  routes: [teamRoutes, pollRoutes, splitRoutes],
  pages: [sponsorPageRoutes],
  tick: returnGuestMoney,
}
