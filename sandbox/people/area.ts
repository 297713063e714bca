import type { Area } from '../area'
import { authRoutes } from './authRoutes'
import { avatarRoutes } from './avatarRoutes'
import { connectionRoutes } from './connectionRoutes'
import { creditRoutes } from './creditRoutes'
import { deviceRoutes } from './deviceRoutes'
import { emailPages } from './emailLinks'
import { passwordPages } from './passwordPages'
import { phoneRoutes } from './phoneRoutes'
import { profileRoutes } from './profileRoutes'
import { relationRoutes } from './relationRoutes'
import { userRoutes } from './routes'
import { scoreRoutes } from './scoreRoutes'

export const people: Area = {
  routes: [
    authRoutes,
    userRoutes,
    phoneRoutes,
    deviceRoutes,
    avatarRoutes,
    connectionRoutes,
    relationRoutes,
    profileRoutes,
    creditRoutes,
    scoreRoutes,
  ],
  pages: [emailPages, passwordPages],
}
