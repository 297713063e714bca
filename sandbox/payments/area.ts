import type { Area } from '../area'
import { expireAttempts, followPayers } from './attempts'
import { answerLeftAlone } from './payers'
import { closeRequests } from './requests'
import { paymentRoutes } from './routes'
import { walletRoutes } from './walletRoutes'

export const payments: Area = {
  routes: [paymentRoutes, walletRoutes],
  start: followPayers,
  tick: ({ world }) => {
    answerLeftAlone(world)
    expireAttempts(world)
    closeRequests(world)
  },
}
