import type { Area } from '../area'
import { familyCard } from './card'
import { endFamily, familyObstacles } from './leaving'
import { familyPageRoutes } from './pageRoutes'
import { familyRoutes } from './routes'
import { seedFamilyRequest } from './seedSpending'

export const families: Area = {
  obstacles: familyObstacles,
  forget: endFamily,
  routes: [familyRoutes],
  pages: [familyPageRoutes],
  card: { id: 'families', title: 'Families', content: familyCard },
  tick: seedFamilyRequest,
}
