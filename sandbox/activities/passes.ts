import type { Person, World } from '../world'
import type { StoredDate, StoredPass } from './records'
import { activitiesOf } from './store'

/** How many classes of a pack are taken. A cancelled one is given back. */
export const classesUsed = (world: World, { id }: StoredPass) =>
  [...activitiesOf(world).tickets.values()].filter(
    ({ passId, status }) => passId === id && status === 'confirmed',
  ).length

/** The person's pass that lets them join a date without paying: a monthly one before a pack. */
export const passCovering = (world: World, person: Person, date: StoredDate) =>
  [...activitiesOf(world).passes.values()]
    .filter(
      (pass) =>
        pass.personId === person.id &&
        pass.activityId === date.activityId &&
        pass.status === 'active' &&
        pass.startsAt <= date.startAt &&
        pass.endsAt > date.startAt &&
        (pass.classes === null || classesUsed(world, pass) < pass.classes),
    )
    .sort((a, b) => Number(a.kind === 'pack') - Number(b.kind === 'pack'))[0]
