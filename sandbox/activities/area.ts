import type { Area } from '../area'
import { advanceActivities } from './life'
import { activityRoutes } from './routes'

export const activities: Area = { routes: [activityRoutes], tick: advanceActivities }
