/*
 * Ties payments into the sandbox: its routes, its pages and its work at each tick. Attempts hear
 * of answers through the listeners that `start` adds, so that has to run before the first tick.
 */
import type { Area } from '../area'
import { expireAttempts, followPayers } from './attempts'
import { answerLeftAlone } from './payers'
import { payoutCard, payoutPages, payoutRoutes } from './payoutRoutes'
import { followPayouts, moneyObstacles } from './payouts'
import { followRequests } from './requests'
import { paymentRoutes } from './routes'
import { walletRoutes } from './walletRoutes'

export const payments: Area = {
  routes: [paymentRoutes, walletRoutes, payoutRoutes],
  pages: [payoutPages],
  start: followPayers,
  tick: (sandbox) => {
    // Goes before expiry, so a prompt that is paid in this tick can't expire in it.
    answerLeftAlone(sandbox.world)
    expireAttempts(sandbox.world)
    followRequests(sandbox)
    followPayouts(sandbox)
  },
  obstacles: moneyObstacles,
  card: payoutCard,
}
