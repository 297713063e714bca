import type { Area } from '../area'
import { manageRoutes } from './manageRoutes'

/** What people do with the places that they run. */
export const hosting: Area = { routes: [manageRoutes] }
