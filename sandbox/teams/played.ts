import { DAY_MS, eatDateAt, eatDateOf, HOUR_MS } from '@/rules'

import { idOf } from '../ids'
import type { Person, World } from '../world'
import { playsIn } from './teams'

/** Matches of the team that is there from the start, the latest first. */
const PLAYED = [
  { title: 'Eastleigh United v Mpaka Rovers', score: '2 – 3', area: 'Eastleigh', daysAgo: 9 },
  { title: 'Mpaka Rovers v Kileleshwa Lions', score: '1 – 1', area: 'Westlands', daysAgo: 30 },
]

/** The matches that somebody has played in. */
export function playedBy(world: World, person: Person) {
  if (!playsIn(world, person, idOf('team:rovers'))) return []
  return PLAYED.map(({ daysAgo, ...match }) => {
    const startAt = eatDateAt(eatDateOf(world.now() - daysAgo * DAY_MS), 16 * 60)
    return { ...match, id: idOf(`match:${match.title}`), startAt, endAt: startAt + HOUR_MS }
  })
}
