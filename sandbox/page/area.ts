import type { Area } from '../area'
import { appRoutes } from './appRoutes'
import { controlRoutes } from './controlRoutes'
import { legalRoutes } from './legalRoutes'
import { pageRoutes } from './routes'

/** The sandbox's own page, ZUVO's web pages, and the switches that the app reads. */
export const page: Area = {
  routes: [appRoutes],
  pages: [pageRoutes, legalRoutes, controlRoutes],
}
