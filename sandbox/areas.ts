import { activities } from './activities/area'
import { app } from './app/area'
import type { Area } from './area'
import { bookings } from './bookings/area'
import { calendars } from './calendars/area'
import { campaigns } from './campaigns/area'
import { challenges } from './challenges/area'
import { chat } from './chat/area'
import { companies } from './companies/area'
import { condition } from './condition/area'
import { disputes } from './disputes/area'
import { enquiries } from './enquiries/area'
import { families } from './families/area'
import { figures } from './figures/area'
import { happening } from './happening/area'
import { hosting } from './hosting/area'
import { identity } from './identity/area'
import { leagues } from './leagues/area'
import { listings } from './listings/area'
import { matches } from './matches/area'
import { notifications } from './notifications/area'
import { page } from './page/area'
import { payments } from './payments/area'
import { people } from './people/area'
import { pickups } from './pickups/area'
import { promotions } from './promotions/area'
import { search } from './search/area'
import { support } from './support/area'
import { teams } from './teams/area'
import { uploads } from './uploads/area'
import { wall } from './wall/area'
import { wishlists } from './wishlists/area'

/** Each area of the server. What is due is done in this order. */
export const AREAS: readonly Area[] = [
  people,
  hosting,
  listings,
  calendars,
  payments,
  figures,
  bookings,
  condition,
  disputes,
  enquiries,
  activities,
  happening,
  promotions,
  search,
  campaigns,
  companies,
  families,
  identity,
  notifications,
  support,
  wall,
  // Answers for all other media.
  uploads,
  wishlists,
  teams,
  matches,
  leagues,
  challenges,
  pickups,
  chat,
  app,
  page,
]
