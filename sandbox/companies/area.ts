import type { Area } from '../area'
import { rateRoutes } from './rateRoutes'
import { followInvoices } from './credit'
import { sendInvitations } from './inviting'
import { companyMoneyRoutes } from './moneyRoutes'
import { companyPeopleRoutes } from './peopleRoutes'
import { companyRoutes } from './routes'

export const companies: Area = {
  routes: [companyRoutes, companyMoneyRoutes, companyPeopleRoutes, rateRoutes],
  tick: (sandbox) => {
    followInvoices(sandbox)
    sendInvitations(sandbox)
  },
}
