import type { Area } from '../area'
import { doorCodeRoutes } from './doorCodeRoutes'
import { gateRoutes } from './gateRoutes'
import { leavePlaces } from './leaving'
import { manageRoutes } from './manageRoutes'
import { offerRoutes } from './offerRoutes'
import { paperRoutes } from './paperRoutes'
import { paperPageRoutes, papersInReview } from './papersPage'
import { photoRoutes } from './photoRoutes'
import { placesInReview, reviewPageRoutes } from './reviewPage'
import { takenByBlocks } from './schedule'
import { scheduleRoutes } from './scheduleRoutes'
import { serviceRoutes } from './serviceRoutes'
import { stayRoutes } from './stayRoutes'
import { teamRoutes } from './teamRoutes'

/** What people do with the places that they run. */
export const hosting: Area = {
  routes: [
    manageRoutes,
    photoRoutes,
    scheduleRoutes,
    serviceRoutes,
    stayRoutes,
    teamRoutes,
    gateRoutes,
    doorCodeRoutes,
    offerRoutes,
    paperRoutes,
  ],
  pages: [reviewPageRoutes, paperPageRoutes],
  takes: takenByBlocks,
  forget: leavePlaces,
  card: {
    id: 'new-places',
    title: 'New places',
    content: (world) => [...placesInReview(world), ...papersInReview(world)],
  },
}
