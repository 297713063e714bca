import type { Area } from '../area'
import { buyRoutes } from './buyRoutes'
import { activityChangeRoutes } from './changeRoutes'
import { activityObstacles, leaveActivities, passesLost } from './leaving'
import { advanceActivities } from './life'
import { activitiesCard, activityPageRoutes } from './pageRoutes'
import { activityRoutes } from './routes'
import { ticketRoutes } from './ticketRoutes'

export const activities: Area = {
  routes: [ticketRoutes, activityRoutes, activityChangeRoutes, buyRoutes],
  pages: [activityPageRoutes],
  tick: advanceActivities,
  obstacles: activityObstacles,
  lost: passesLost,
  forget: leaveActivities,
  card: { id: 'activities', title: 'Activities', content: activitiesCard },
}
