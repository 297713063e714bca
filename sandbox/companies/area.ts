import type { Area } from '../area'
import { companyRoutes } from './routes'

export const companies: Area = { routes: [companyRoutes] }
