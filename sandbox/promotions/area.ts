import type { Area } from '../area'
import { promotionRoutes } from './routes'

/** Places and activities whose owners pay to be seen. */
export const promotions: Area = { routes: [promotionRoutes] }
