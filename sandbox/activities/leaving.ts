import { leftIn } from '../payments/records'
import type { Obstacle } from '../people/deletion'
import type { Person, World } from '../world'
import { activityWith, holdsSeats, ticketsOn } from './seats'
import { activitiesOf } from './store'

export function activityObstacles(world: World, { id }: Person): Obstacle[] {
  return [...activitiesOf(world).dates.values()]
    .filter(({ status }) => status === 'scheduled')
    .flatMap((date) => {
      const tickets = ticketsOn(world, date).filter(holdsSeats)
      const isAhead = date.endAt > world.now()
      const isHost = activityWith(world, date.activityId).hostId === id
      const isPaid = tickets.some(({ payments }) => leftIn(payments) > 0)
      const found: Obstacle[] = []
      if (isHost && isAhead) found.push('EVENTS_UPCOMING')
      if (isHost && !isAhead && date.releasedAt === null && isPaid) found.push('EARNINGS_PENDING')
      if (isAhead && tickets.some(({ personId }) => personId === id)) found.push('TICKETS_UPCOMING')
      return found
    })
}
