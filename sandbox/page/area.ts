import type { Area } from '../area'
import { controlRoutes } from './controlRoutes'
import { legalRoutes } from './legalRoutes'
import { pageRoutes } from './routes'

/** The sandbox's own page, and ZUVO's web pages. */
export const page: Area = {
  pages: [pageRoutes, legalRoutes, controlRoutes],
}
