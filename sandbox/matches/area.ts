import type { Area } from '../area'
import { followPitches } from './matches'
import { matchRoutes } from './routes'

export const matches: Area = {
  routes: [matchRoutes],
  tick: ({ world }) => followPitches(world),
}
