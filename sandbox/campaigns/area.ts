import type { Area } from '../area'
import { entryRoutes } from './entryRoutes'
import { campaignRoutes } from './routes'

export const campaigns: Area = { routes: [entryRoutes, campaignRoutes] }
