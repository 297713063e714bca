import type { Area } from '../area'
import { rateRoutes } from './rateRoutes'
import { companyRoutes } from './routes'

export const companies: Area = { routes: [companyRoutes, rateRoutes] }
