import type { Area } from '../area'
import { cardsOf } from './agents'
import { close, endPickups } from './answers'
import { pickupCard, pickupPageRoutes } from './card'
import { allPickups } from './pickups'
import { agentRoutes, pickupRoutes } from './routes'

export const pickups: Area = {
  routes: [pickupRoutes, agentRoutes],
  pages: [pickupPageRoutes],
  card: { id: 'pickups', title: 'Players & games', content: pickupCard },
  tick: endPickups,
  forget: (sandbox, person) => {
    cardsOf(sandbox.world).delete(person.id)
    for (const post of allPickups(sandbox.world)) {
      if (post.posterId === person.id) close(sandbox, post, person)
      else post.answers = post.answers.filter(({ personId }) => personId !== person.id)
    }
  },
}
