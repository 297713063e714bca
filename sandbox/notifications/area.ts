import type { Area } from '../area'
import { emptyInbox } from './inbox'
import { notificationRoutes } from './routes'

export const notifications: Area = {
  routes: [notificationRoutes],
  forget: ({ world }, { id }) => {
    emptyInbox(world, id)
    for (const [token, owner] of world.pushTokens) if (owner === id) world.pushTokens.delete(token)
  },
}
