import type { Area } from '../area'
import { happeningRoutes } from './routes'

/** What is on soon, and what might suit somebody. */
export const happening: Area = { routes: [happeningRoutes] }
