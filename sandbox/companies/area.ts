import type { Area } from '../area'
import { companyApprovalRoutes } from './approvalRoutes'
import { companyCard } from './card'
import { followInvoices } from './credit'
import { sendInvitations } from './inviting'
import { companyJoinRoutes } from './joinRoutes'
import { companyObstacles, leaveCompanies } from './leaving'
import { companyMoneyRoutes } from './moneyRoutes'
import { othersInCompanies, othersInCompaniesRoutes } from './others'
import { companyPageRoutes } from './pageRoutes'
import { partnerPages, partnerRoutes } from './partners'
import { companyPeopleRoutes } from './peopleRoutes'
import { rateRoutes } from './rateRoutes'
import { followRelatives } from './relatives'
import { companyRoutes } from './routes'
import { chargeForPlans } from './wellness'
import { wellnessRoutes } from './wellnessRoutes'

export const companies: Area = {
  routes: [
    companyRoutes,
    companyJoinRoutes,
    companyMoneyRoutes,
    companyPeopleRoutes,
    companyApprovalRoutes,
    wellnessRoutes,
    rateRoutes,
    partnerRoutes,
  ],
  pages: [companyPageRoutes, partnerPages, othersInCompaniesRoutes],
  card: {
    id: 'companies',
    title: 'Companies',
    content: (world) => [...companyCard(world), ...othersInCompanies(world)],
  },
  obstacles: companyObstacles,
  forget: leaveCompanies,
  tick: (sandbox) => {
    followInvoices(sandbox)
    sendInvitations(sandbox)
    followRelatives(sandbox)
    chargeForPlans(sandbox)
  },
}
