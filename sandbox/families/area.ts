import type { Area } from '../area'
import { familyRoutes } from './routes'

export const families: Area = { routes: [familyRoutes] }
