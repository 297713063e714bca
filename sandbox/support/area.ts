import type { Area } from '../area'
import { supportCard, supportPageRoutes } from './pageRoutes'
import { forgetAsker } from './requests'
import { supportRoutes } from './routes'

export const support: Area = {
  routes: [supportRoutes],
  pages: [supportPageRoutes],
  forget: forgetAsker,
  card: { id: 'support', title: 'Questions to ZUVO', content: supportCard },
}
