import type { Area } from '../area'
import { uploadRoutes } from './routes'

export const uploads: Area = { routes: [uploadRoutes] }
