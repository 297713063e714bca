import type { Area } from '../area'
import { matchCard } from './card'
import { cardRoutes } from './cardRoutes'
import { matchPageRoutes } from './pageRoutes'
import { followPitches } from './pitch'
import { playRoutes } from './playRoutes'
import { scoreBestPlayers } from './praise'
import { settleBySilence } from './result'
import { sendResults } from './resultSms'
import { matchRoutes } from './routes'
import { teamMatchRoutes } from './teamRoutes'

export const matches: Area = {
  routes: [matchRoutes, playRoutes, teamMatchRoutes, cardRoutes],
  pages: [matchPageRoutes],
  card: { id: 'matches', title: 'Matches', content: matchCard },
  tick: (sandbox) => {
    followPitches(sandbox)
    settleBySilence(sandbox)
    sendResults(sandbox.world)
    scoreBestPlayers(sandbox.world)
  },
}
