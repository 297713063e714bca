import type { Area } from '../area'
import { figureRoutes } from './routes'

/** What hosts are told of how their places do, and people of how they go out. */
export const figures: Area = { routes: [figureRoutes] }
