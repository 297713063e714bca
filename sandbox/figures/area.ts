import type { Area } from '../area'
import { figureRoutes } from './routes'

/** What hosts are told of how their places do. */
export const figures: Area = { routes: [figureRoutes] }
