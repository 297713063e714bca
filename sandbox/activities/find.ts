import type { AdventureSummary } from '@/core/api/records/activity'

import { pointIn } from '../listings/view'
import type { World } from '../world'
import { activitiesOf } from './store'
import { nextDateOf, summaryOf } from './view'

/** What can be joined, or given to: the soonest first, or the nearest. */
export function findActivities(
  world: World,
  { kind, type, sort, ...where }: Record<string, string>,
): AdventureSummary[] {
  const from = pointIn(where)
  const found = [...activitiesOf(world).activities.values()]
    .filter(
      (activity) =>
        activity.status === 'active' &&
        (!kind || activity.kind === kind) &&
        (!type || activity.type === type) &&
        (activity.recurrence === 'weekly' || nextDateOf(world, activity) !== undefined),
    )
    .map((activity) => summaryOf(world, activity, from))
  const soon = ({ next }: AdventureSummary) => (next ? Date.parse(next.startAt) : Infinity)
  const near = ({ distance_m }: AdventureSummary) => distance_m ?? Infinity
  const rank = sort === 'near' && from ? near : soon
  return found.sort((a, b) => rank(a) - rank(b))
}
