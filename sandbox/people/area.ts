import type { Area } from '../area'
import { authRoutes } from './authRoutes'
import { avatarRoutes } from './avatarRoutes'
import { connectionRoutes } from './connectionRoutes'
import { creditRoutes } from './creditRoutes'
import { emailPages } from './emailLinks'
import { phoneRoutes } from './phoneRoutes'
import { profileRoutes } from './profileRoutes'
import { relationRoutes } from './relationRoutes'
import { userRoutes } from './routes'

export const people: Area = {
  routes: [
    authRoutes,
    userRoutes,
    phoneRoutes,
    avatarRoutes,
    connectionRoutes,
    relationRoutes,
    profileRoutes,
    creditRoutes,
  ],
  pages: [emailPages],
}
