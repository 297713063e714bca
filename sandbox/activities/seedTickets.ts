import { eatDateAt, eatDateOf, HOUR_MS } from '@/rules'

import { personId } from '../people/seed'
import type { World } from '../world'
import { newDate } from './dates'
import { activityId, dateId } from './named'
import { addDate, addTicket, newTicket, type Activities } from './records'

const DAY_MS = 24 * HOUR_MS

const guestOfFullDinner = personId('keeper')

const BEEN = [
  { key: 'ngong-hike', daysAgo: 8, hour: 7, spots: 2, came: true },
  { key: 'sunrise-yoga', daysAgo: 5, hour: 6, spots: 1, came: false },
]

/** Two chairs at the dinner that is full with them: whoever waits for one needs Linet to cancel. */
export function seedFullDinner(activities: Activities, world: World) {
  const date = activities.dates.get(dateId('wine-tasting'))
  const activity = activities.activities.get(activityId('wine-tasting'))
  if (!date || !activity) throw new Error('a seeded ticket needs its activity')
  const at = world.now() - DAY_MS
  const personId = guestOfFullDinner
  const totalCents = 2 * activity.priceCents
  addTicket(activities, {
    ...newTicket(date, personId, { spots: 2, totalCents, at }),
    ref: `TK-${String(activities.tickets.size + 1).padStart(5, '0')}`,
    status: 'confirmed',
    paidAt: at,
    payments: [
      { at, by: 'mpesa', payerId: personId, amountCents: totalCents, reference: 'TA7K1QX9N4' },
    ],
  })
}

/** What Asha had tickets for: a hike with a friend, and a class for which she didn't get up. */
export function seedPastTickets(activities: Activities, world: World) {
  for (const { key, daysAgo, hour, spots, came } of BEEN) {
    const activity = activities.activities.get(activityId(key))
    if (!activity) throw new Error('a seeded ticket needs its activity')
    const startAt = eatDateAt(eatDateOf(world.now() - daysAgo * DAY_MS), hour * 60)
    const date = { ...newDate(dateId(key, -1), activity, startAt), releasedAt: startAt + DAY_MS }
    addDate(activities, date)
    const paidAt = startAt - DAY_MS
    const totalCents = activity.priceCents * spots
    addTicket(activities, {
      ...newTicket(date, personId('renter'), { spots, totalCents, at: paidAt }),
      ref: `TK-${String(activities.tickets.size + 1).padStart(5, '0')}`,
      status: 'confirmed',
      paidAt,
      checkedInAt: came ? startAt : null,
    })
  }
}
