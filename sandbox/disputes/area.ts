import type { Area } from '../area'
import { disputeRoutes } from './routes'

export const disputes: Area = { routes: [disputeRoutes] }
