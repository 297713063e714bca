import type { Area } from '../area'
import { supportCard, supportPageRoutes } from './pageRoutes'
import { supportRoutes } from './routes'

export const support: Area = {
  routes: [supportRoutes],
  pages: [supportPageRoutes],
  card: { id: 'support', title: 'Questions to ZUVO', content: supportCard },
}
