import type { Area } from '../area'
import { advanceEnquiries } from './negotiate'
import { enquiryRoutes } from './routes'

export const enquiries: Area = { routes: [enquiryRoutes], tick: advanceEnquiries }
