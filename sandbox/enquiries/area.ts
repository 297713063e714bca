import type { Area } from '../area'
import { enquiryPageRoutes, openEnquiries } from './card'
import { advanceEnquiries } from './negotiate'
import { enquiryRoutes } from './routes'

export const enquiries: Area = {
  routes: [enquiryRoutes],
  pages: [enquiryPageRoutes],
  tick: advanceEnquiries,
  card: { id: 'enquiries', title: 'Enquiries', content: openEnquiries },
}
