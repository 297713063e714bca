import type { Area } from '../area'
import { sponsorPageRoutes, teamMoneyRoutes } from './moneyRoutes'
import { teamRoutes } from './routes'

export const teams: Area = {
  routes: [teamRoutes, teamMoneyRoutes],
  pages: [sponsorPageRoutes],
}
