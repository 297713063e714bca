import type { Area } from '../area'
import { endPickups } from './answers'
import { pickupCard, pickupPageRoutes } from './card'
import { agentRoutes, pickupRoutes } from './routes'

export const pickups: Area = {
  routes: [pickupRoutes, agentRoutes],
  pages: [pickupPageRoutes],
  card: { id: 'pickups', title: 'Players & games', content: pickupCard },
  tick: endPickups,
}
