import type { Area } from '../area'
import { teamRoutes } from './routes'

export const teams: Area = { routes: [teamRoutes] }
