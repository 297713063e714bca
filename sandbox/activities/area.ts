import type { Area } from '../area'
import { buyRoutes } from './buyRoutes'
import { activityChangeRoutes } from './changeRoutes'
import { activityObstacles } from './leaving'
import { advanceActivities } from './life'
import { activitiesCard, activityPageRoutes } from './pageRoutes'
import { activityRoutes } from './routes'
import { ticketRoutes } from './ticketRoutes'

export const activities: Area = {
  routes: [ticketRoutes, activityRoutes, activityChangeRoutes, buyRoutes],
  pages: [activityPageRoutes],
  tick: advanceActivities,
  obstacles: activityObstacles,
  card: { id: 'activities', title: 'Activities', content: activitiesCard },
}
