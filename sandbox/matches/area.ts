import type { Area } from '../area'
import { followPitches } from './matches'
import { playRoutes } from './playRoutes'
import { settleBySilence } from './result'
import { matchRoutes } from './routes'
import { teamMatchRoutes } from './teamRoutes'

export const matches: Area = {
  routes: [matchRoutes, playRoutes, teamMatchRoutes],
  tick: (sandbox) => {
    followPitches(sandbox.world)
    settleBySilence(sandbox)
  },
}
