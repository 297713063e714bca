import { lostWith, type Obstacle } from '../people/deletion'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { end } from './changes'
import { grossOf } from './life'
import { earnedWithPass, giveUp, nameOf } from './passes'
import { activityWith, holdsSeats, ticketsOn } from './seats'
import { activitiesOf } from './store'

export const activityObstacles = (world: World, person: Person): Obstacle[] => [
  ...dateObstacles(world, person),
  ...passObstacles(world, person),
]

function dateObstacles(world: World, { id }: Person): Obstacle[] {
  return [...activitiesOf(world).dates.values()]
    .filter(({ status }) => status === 'scheduled')
    .flatMap((date) => {
      const isAhead = date.endAt > world.now()
      const isHost = activityWith(world, date.activityId).hostId === id
      const isGoing = ticketsOn(world, date).some(
        (ticket) => ticket.personId === id && holdsSeats(ticket),
      )
      const found: Obstacle[] = []
      if (isHost && isAhead) found.push('EVENTS_UPCOMING')
      if (isHost && !isAhead && date.releasedAt === null && grossOf(world, date) > 0) {
        found.push('EARNINGS_PENDING')
      }
      if (isAhead && isGoing) found.push('TICKETS_UPCOMING')
      return found
    })
}

/** Whoever has paid for a month or a pack can come to all of it, and the host is paid afterwards. */
const passObstacles = (world: World, { id }: Person): Obstacle[] =>
  paidPasses(world)
    .filter(({ activityId }) => activityWith(world, activityId).hostId === id)
    .flatMap((pass) => {
      if (pass.endsAt > world.now()) return ['EVENTS_UPCOMING']
      return earnedWithPass(pass) > 0 ? ['EARNINGS_PENDING'] : []
    })

const paidPasses = (world: World) =>
  [...activitiesOf(world).passes.values()].filter(({ status }) => status === 'active')

/** What somebody has paid for and could still use. */
export const passesLost = (world: World, { id }: Person): string[] =>
  paidPasses(world)
    .filter(({ personId, endsAt }) => personId === id && endsAt > world.now())
    .map((pass) => lostWith(nameOf(pass), activityWith(world, pass.activityId).title, pass.endsAt))

/** Nothing is sold any more that has no host, and nobody pays for a pass that they can't use. */
export function leaveActivities(sandbox: Sandbox, { id }: Person) {
  const { activities, passes } = activitiesOf(sandbox.world)
  for (const activity of activities.values()) {
    if (activity.hostId === id && activity.status !== 'ended') end(sandbox, activity)
  }
  for (const pass of passes.values()) {
    if (pass.personId === id && pass.status === 'pending_payment') giveUp(sandbox, pass)
  }
}
