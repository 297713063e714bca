import type { Area } from '../area'
import { activityChangeRoutes } from './changeRoutes'
import { advanceActivities } from './life'
import { activityRoutes } from './routes'

export const activities: Area = {
  routes: [activityRoutes, activityChangeRoutes],
  tick: advanceActivities,
}
