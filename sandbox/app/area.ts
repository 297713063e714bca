import type { Area } from '../area'
import { appRoutes } from './routes'

export const app: Area = { routes: [appRoutes] }
