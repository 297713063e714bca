import type { Area } from '../area'
import { enquiryPageRoutes, openEnquiries } from './card'
import { advanceEnquiries, endEnquiries } from './negotiate'
import { enquiryRoutes } from './routes'

export const enquiries: Area = {
  routes: [enquiryRoutes],
  pages: [enquiryPageRoutes],
  forget: endEnquiries,
  tick: advanceEnquiries,
  card: { id: 'enquiries', title: 'Enquiries', content: openEnquiries },
}
