import type { Area } from '../area'
import { matchCard } from './card'
import { followPitches } from './matches'
import { matchPageRoutes } from './pageRoutes'
import { playRoutes } from './playRoutes'
import { settleBySilence } from './result'
import { matchRoutes } from './routes'
import { teamMatchRoutes } from './teamRoutes'

export const matches: Area = {
  routes: [matchRoutes, playRoutes, teamMatchRoutes],
  pages: [matchPageRoutes],
  card: { id: 'matches', title: 'Matches', content: matchCard },
  tick: (sandbox) => {
    followPitches(sandbox.world)
    settleBySilence(sandbox)
  },
}
