import type { Area } from '../area'
import { wallRoutes } from './routes'

export const wall: Area = { routes: [wallRoutes] }
