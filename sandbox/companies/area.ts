import type { Area } from '../area'
import { companyCard } from './card'
import { followInvoices } from './credit'
import { sendInvitations } from './inviting'
import { companyJoinRoutes } from './joinRoutes'
import { companyMoneyRoutes } from './moneyRoutes'
import { companyPageRoutes } from './pageRoutes'
import { companyPeopleRoutes } from './peopleRoutes'
import { rateRoutes } from './rateRoutes'
import { companyRoutes } from './routes'

export const companies: Area = {
  routes: [companyRoutes, companyJoinRoutes, companyMoneyRoutes, companyPeopleRoutes, rateRoutes],
  pages: [companyPageRoutes],
  card: { id: 'companies', title: 'Companies', content: companyCard },
  tick: (sandbox) => {
    followInvoices(sandbox)
    sendInvitations(sandbox)
  },
}
