import {
  DAY_MS,
  eatDateAt,
  eatDateOf,
  hostFeeBps,
  kes,
  organiserPayout,
  type AdventureKind,
} from '@/rules'

import { idOf } from '../ids'
import { personId, type Role } from '../people/seed'
import type { World } from '../world'
import { newDate } from './dates'
import { activityId, dateId, NAMED } from './named'
import { addDate, addTicket, newTicket, type Activities } from './records'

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

const payoutOf = (kind: AdventureKind, cents: number) => organiserPayout(cents, hostFeeBps(kind))

/** What those tickets have brought their host, who is Naomi. */
export function seedTicketMoney(world: World) {
  const host = world.people.get(personId('activityHost'))
  for (const { key, daysAgo, spots } of BEEN) {
    const activity = NAMED.find((one) => one.key === key)
    if (!host || !activity) throw new Error('seeded money needs its host and activity')
    const { netCents } = payoutOf(activity.kind, kes(activity.priceKes) * spots)
    host.record.wallet_balance_cents = (host.record.wallet_balance_cents ?? 0) + netCents
    world.walletMoves.push({
      id: idOf(`earned:${key}`),
      personId: host.id,
      type: 'owner_earning',
      amountCents: netCents,
      notes: activity.title,
      at: world.now() - (daysAgo - 1) * DAY_MS,
    })
  }
}

/** What people have been to together, without a ticket to pay, so that they know each other. */
const TOGETHER: readonly { title: string; daysAgo: number; hour: number; people: Role[] }[] = [
  {
    title: 'Westlands Wednesday 5K',
    daysAgo: 6,
    hour: 18,
    people: ['latecomer', 'striker', 'owner', 'manager', 'attendant', 'booker', 'approver'],
  },
  {
    title: 'Second-hand book swap',
    daysAgo: 11,
    hour: 11,
    people: ['parent', 'returning', 'stayHost', 'carHost', 'venueHost', 'venueManager', 'staff'],
  },
  {
    title: 'Chess in the park',
    daysAgo: 17,
    hour: 14,
    people: ['returning', 'pilot', 'photographer', 'gatekeeper', 'staff'],
  },
]

export function seedGatherings(activities: Activities, world: World) {
  for (const { title, daysAgo, hour, people } of TOGETHER) {
    const activity = activities.activities.get(activityId(title))
    if (!activity) throw new Error(`there is no ${title}`)
    const startAt = eatDateAt(eatDateOf(world.now() - daysAgo * DAY_MS), hour * 60)
    const date = newDate(dateId(title, -1), activity, startAt, world.now())
    const releasedAt = startAt + DAY_MS
    addDate(activities, { ...date, releasedAt, hostEarningCents: 0, feeCents: 0 })
    const at = startAt - DAY_MS
    for (const role of people) {
      addTicket(activities, {
        ...newTicket(date, personId(role), { spots: 1, totalCents: 0, at }),
        ref: `TK-${String(activities.tickets.size + 1).padStart(5, '0')}`,
        status: 'confirmed',
        paidAt: at,
        checkedInAt: startAt,
      })
    }
  }
}

/** What Asha had tickets for: a hike with a friend, and a class for which she didn't get up. */
export function seedPastTickets(activities: Activities, world: World) {
  const payerId = personId('renter')
  for (const { key, daysAgo, hour, spots, came } of BEEN) {
    const activity = activities.activities.get(activityId(key))
    if (!activity) throw new Error('a seeded ticket needs its activity')
    const startAt = eatDateAt(eatDateOf(world.now() - daysAgo * DAY_MS), hour * 60)
    const totalCents = activity.priceCents * spots
    const { netCents: hostEarningCents, feeCents } = payoutOf(activity.kind, totalCents)
    const releasedAt = startAt + DAY_MS
    const date = newDate(dateId(key, -1), activity, startAt, world.now())
    addDate(activities, { ...date, releasedAt, hostEarningCents, feeCents })
    const paidAt = startAt - DAY_MS
    addTicket(activities, {
      ...newTicket(date, payerId, { spots, totalCents, at: paidAt }),
      ref: `TK-${String(activities.tickets.size + 1).padStart(5, '0')}`,
      status: 'confirmed',
      paidAt,
      checkedInAt: came ? startAt : null,
      payments: [
        { at: paidAt, by: 'mpesa', payerId, amountCents: totalCents, reference: 'TA6R8QX2V7' },
      ],
    })
  }
}
