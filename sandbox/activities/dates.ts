import { MINUTE_MS, minimumDueAt, weeklySessionStarts } from '@/rules'

import { idOf } from '../ids'
import { addDate, type Activities, type StoredActivity, type StoredDate } from './records'

/** Makes the dates of a weekly activity that are still missing, four weeks ahead. */
export function addWeeklyDates(activities: Activities, activity: StoredActivity, now: number) {
  if (activity.recurrence !== 'weekly' || activity.status !== 'active') return
  for (const startAt of weeklySessionStarts(activity.weekdays, activity.startTime, new Date(now))) {
    const id = idOf(`date:${activity.id}:${startAt}`)
    if (!activities.dates.has(id)) addDate(activities, newDate(id, activity, startAt, now))
  }
}

export const newDate = (
  id: string,
  activity: StoredActivity,
  startAt: number,
  now: number,
): StoredDate => ({
  id,
  activityId: activity.id,
  startAt,
  endAt: startAt + activity.durationMins * MINUTE_MS,
  status: 'scheduled',
  cancelReason: null,
  // Who adds it later than that wants it to take place.
  awaitsMinimum: activity.minParticipants !== null && now < minimumDueAt(activity, startAt),
  wereGoing: [],
  ratingAsked: false,
  releasedAt: null,
  hostEarningCents: 0,
  feeCents: 0,
})
