import type { Area } from '../area'
import { teamFormRoutes } from './formRoutes'
import { pollRoutes } from './pollRoutes'
import { teamRoutes } from './routes'
import { returnGuestMoney } from './shares'
import { sponsorPageRoutes, splitRoutes } from './splitRoutes'

export const teams: Area = {
  routes: [teamFormRoutes, teamRoutes, pollRoutes, splitRoutes],
  pages: [sponsorPageRoutes],
  tick: returnGuestMoney,
}
