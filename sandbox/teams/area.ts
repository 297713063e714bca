import type { Area } from '../area'
import { teamCard } from './card'
import { discoverRoutes } from './discover'
import { teamFormRoutes } from './formRoutes'
import { leaveTeams, teamObstacles } from './leaving'
import { teamLinkRoutes } from './linkPage'
import { memberRoutes } from './memberRoutes'
import { teamPageRoutes } from './pageRoutes'
import { pollRoutes } from './pollRoutes'
import { teamRoutes } from './routes'
import { returnGuestMoney } from './shares'
import { sponsorPageRoutes, splitRoutes } from './splitRoutes'

export const teams: Area = {
  routes: [discoverRoutes, teamFormRoutes, teamRoutes, memberRoutes, pollRoutes, splitRoutes],
  pages: [sponsorPageRoutes, teamPageRoutes, teamLinkRoutes],
  card: { id: 'teams', title: 'Teams', content: teamCard },
  tick: returnGuestMoney,
  obstacles: teamObstacles,
  forget: leaveTeams,
}
