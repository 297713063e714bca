import type { Area } from '../area'
import { authRoutes } from './authRoutes'
import { avatarRoutes } from './avatarRoutes'
import { connectionRoutes } from './connectionRoutes'
import { creditRoutes } from './creditRoutes'
import { deletionRoutes } from './deletion'
import { deviceRoutes } from './deviceRoutes'
import { forgetDevices } from './devices'
import { emailPages } from './emailLinks'
import { invitePages } from './invitePages'
import { passwordPages } from './passwordPages'
import { phoneRoutes } from './phoneRoutes'
import { profileRoutes } from './profileRoutes'
import { relationRoutes } from './relationRoutes'
import { endRelations } from './relations'
import { userRoutes } from './routes'
import { scoreRoutes } from './scoreRoutes'

export const people: Area = {
  routes: [
    authRoutes,
    userRoutes,
    phoneRoutes,
    deviceRoutes,
    deletionRoutes,
    avatarRoutes,
    connectionRoutes,
    relationRoutes,
    profileRoutes,
    creditRoutes,
    scoreRoutes,
  ],
  forget: ({ world }, person) => {
    endRelations(world, person)
    forgetDevices(world, person)
  },
  pages: [emailPages, invitePages, passwordPages],
}
