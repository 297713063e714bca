import type { Area } from '../area'
import { notificationRoutes } from './routes'

export const notifications: Area = { routes: [notificationRoutes] }
