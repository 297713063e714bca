import {
  activityPromotionProblem,
  DAY_MS,
  groupOf,
  PROMOTION_CANCEL_WINDOW_DAYS,
  promotionProblem,
  type PromotionProblem,
} from '@/rules'

import type { StoredActivity } from '../activities/records'
import { datesOf } from '../activities/seats'
import { activitiesOf } from '../activities/store'
import { nextDateOf, summaryOf } from '../activities/view'
import type { StoredListing } from '../listings/records'
import type { World } from '../world'

const WINDOW_MS = PROMOTION_CANCEL_WINDOW_DAYS * DAY_MS

const isRecent = (world: World, at: number | null | undefined) =>
  at != null && at > world.now() - WINDOW_MS

/** Why a place can't be promoted. It can't take part in a campaign then, either. */
export function placeProblem(world: World, listing: StoredListing): PromotionProblem | null {
  const { category, status, images, reviewCount, avgRating, ownerId } = listing
  const ownerCancellations = [...world.bookings.values()].filter(
    (booking) =>
      booking.ownerId === ownerId &&
      booking.status === 'cancelled_owner' &&
      isRecent(world, booking.inside.endedAt),
  ).length
  return promotionProblem({
    group: groupOf(category),
    status,
    photos: images.length,
    reviewCount,
    rating: avgRating,
    ownerCancellations,
  })
}

export function activityProblem(world: World, activity: StoredActivity): PromotionProblem | null {
  const { rating, reviewCount } = summaryOf(world, activity, null)
  const hostCancellations = [...activitiesOf(world).activities.values()]
    .filter(({ hostId }) => hostId === activity.hostId)
    .flatMap(({ id }) => datesOf(world, id))
    .filter(
      ({ calledOffAt, wereGoing }) => isRecent(world, calledOffAt) && wereGoing.length > 0,
    ).length
  return activityPromotionProblem({
    status: activity.status,
    hasUpcoming: nextDateOf(world, activity) !== undefined,
    photos: activity.photos.length,
    reviewCount,
    rating,
    hostCancellations,
  })
}
