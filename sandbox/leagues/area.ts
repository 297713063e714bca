import type { Area } from '../area'
import { allLeagues } from './leagues'
import { leagueCard, leaguePageRoutes } from './page'
import { leagueRoutes, leagueTeamRoutes, organiserRoutes } from './routes'
import { endSeasons } from './season'

export const leagues: Area = {
  routes: [leagueRoutes, leagueTeamRoutes, organiserRoutes],
  pages: [leaguePageRoutes],
  card: { id: 'leagues', title: 'Leagues', content: leagueCard },
  tick: endSeasons,
  obstacles: (world, { id }) =>
    allLeagues(world).some(
      ({ organiserId, status }) =>
        organiserId === id && (status === 'registration' || status === 'active'),
    )
      ? ['LEAGUE_RUNNING']
      : [],
}
