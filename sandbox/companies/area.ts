import type { Area } from '../area'
import { rateRoutes } from './rateRoutes'
import { followInvoices } from './credit'
import { companyMoneyRoutes } from './moneyRoutes'
import { companyRoutes } from './routes'

export const companies: Area = {
  routes: [companyRoutes, companyMoneyRoutes, rateRoutes],
  tick: followInvoices,
}
