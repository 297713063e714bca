import type { Area } from '../area'
import { DELETED_NAME } from '../people/deletion'
import { emptyInbox, reword } from './inbox'
import { forgetPhones } from './phones'
import { notificationRoutes } from './routes'

export const notifications: Area = {
  routes: [notificationRoutes],
  forget: ({ world }, person) => {
    emptyInbox(world, person.id)
    const name = person.record.full_name
    if (name) reword(world, name, DELETED_NAME)
    forgetPhones(world, person)
  },
}
