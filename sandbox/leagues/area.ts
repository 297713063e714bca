import type { Area } from '../area'
import { leagueRoutes, leagueTeamRoutes, organiserRoutes } from './routes'
import { endSeasons } from './season'

export const leagues: Area = {
  routes: [leagueRoutes, leagueTeamRoutes, organiserRoutes],
  tick: endSeasons,
}
