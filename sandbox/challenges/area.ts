import type { Area } from '../area'
import { challengePageRoutes, waitingChallenges } from './card'
import { missPitches } from './pitch'
import { challengeRoutes } from './routes'

export const challenges: Area = {
  routes: [challengeRoutes],
  pages: [challengePageRoutes],
  tick: missPitches,
  card: { id: 'challenges', title: 'Challenges', content: waitingChallenges },
}
