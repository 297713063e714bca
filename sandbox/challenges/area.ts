import type { Area } from '../area'
import { challengeRoutes } from './routes'

export const challenges: Area = {
  routes: [challengeRoutes],
}
