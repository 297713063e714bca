import type { Area } from '../area'
import { DELETED_NAME } from '../people/deletion'
import { emptyInbox, reword } from './inbox'
import { notificationRoutes } from './routes'

export const notifications: Area = {
  routes: [notificationRoutes],
  forget: ({ world }, { id, record }) => {
    emptyInbox(world, id)
    const name = record.full_name
    if (name) reword(world, name, DELETED_NAME)
    for (const [token, owner] of world.pushTokens) if (owner === id) world.pushTokens.delete(token)
  },
}
