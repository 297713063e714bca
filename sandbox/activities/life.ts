import { ADVENTURE_RELEASE_AFTER_MS, HOUR_MS, hostFeeBps, organiserPayout } from '@/rules'

import { leftIn } from '../payments/records'
import { moveMoney } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { addWeeklyDates } from './dates'
import { giftedOn, releaseGifts } from './gifts'
import { advancePass } from './passes'
import type { StoredDate } from './records'
import { activityWith, holdsSeats, seatsOn, ticketsOn } from './seats'
import { activitiesOf } from './store'
import { cancelTicket, giveBackRest, notify, release } from './tickets'

/** What a date has brought in, less what went back: its tickets, and gifts to its cause. */
export const grossOf = (world: World, date: StoredDate) =>
  leftIn(ticketsOn(world, date).flatMap(({ payments }) => payments)) + giftedOn(world, date)

/** What the host gets for a date. The fee is rounded once for all of it. */
export function earningsOf(world: World, date: StoredDate) {
  const { kind } = activityWith(world, date.activityId)
  const { netCents, feeCents } = organiserPayout(grossOf(world, date), hostFeeBps(kind))
  const boostCents = ticketsOn(world, date).reduce(
    (sum, { status, brought }) => sum + (status === 'confirmed' ? (brought?.feeCents ?? 0) : 0),
    0,
  )
  return { netCents: netCents - boostCents, feeCents: feeCents + boostCents }
}

/** Calls a date off: everybody is told and has all their money back. */
export function cancelDate(sandbox: Sandbox, date: StoredDate, reason: string | null) {
  if (date.status === 'cancelled' || date.startAt <= sandbox.world.now()) {
    refuse(409, 'SESSION_NOT_CANCELLABLE')
  }
  const tickets = ticketsOn(sandbox.world, date)
  const wereGoing = tickets.filter(({ status }) => status === 'confirmed').map(({ id }) => id)
  Object.assign(date, { status: 'cancelled', cancelReason: reason, wereGoing })
  for (const ticket of tickets) {
    if (holdsSeats(ticket) || ticket.status === 'waitlisted') {
      cancelTicket(sandbox, ticket, 'host')
    } else if (!giveBackRest(sandbox, ticket)) continue
    notify(sandbox, ticket, { title: 'This date is cancelled', why: reason })
  }
  releaseGifts(sandbox, date)
}

function payOut(sandbox: Sandbox, date: StoredDate) {
  const { world } = sandbox
  const { netCents, feeCents } = earningsOf(world, date)
  const activity = activityWith(world, date.activityId)
  Object.assign(date, { releasedAt: world.now(), hostEarningCents: netCents, feeCents })
  moveMoney(sandbox, activity.hostId, {
    type: 'owner_earning',
    amountCents: netCents,
    notes: activity.title,
  })
}

function askHowItWas(sandbox: Sandbox, date: StoredDate) {
  date.ratingAsked = true
  for (const ticket of ticketsOn(sandbox.world, date)) {
    if (ticket.status === 'confirmed') notify(sandbox, ticket, { title: 'How was it?' })
  }
}

function hasTooFew(world: World, date: StoredDate) {
  const { minParticipants, minCutoffHours } = activityWith(world, date.activityId)
  const isDue = world.now() >= date.startAt - minCutoffHours * HOUR_MS
  return isDue && minParticipants !== null && seatsOn(world, date).taken < minParticipants
}

/** Brings all activities up to the world's clock. */
export function advanceActivities(sandbox: Sandbox) {
  const { world } = sandbox
  const activities = activitiesOf.ifMade(world)
  if (!activities) return
  const now = world.now()

  for (const ticket of activities.tickets.values()) {
    if (ticket.holdExpiresAt !== null && ticket.holdExpiresAt <= now) {
      release(sandbox, ticket, 'expired')
    }
  }
  for (const pass of activities.passes.values()) advancePass(sandbox, pass)
  for (const activity of activities.activities.values()) addWeeklyDates(activities, activity, now)
  for (const date of activities.dates.values()) {
    if (date.status === 'cancelled' || date.releasedAt !== null) continue
    if (date.endAt <= now && !date.ratingAsked) askHowItWas(sandbox, date)
    if (date.startAt > now && hasTooFew(world, date)) {
      cancelDate(sandbox, date, 'Not enough people joined')
    } else if (date.endAt + ADVENTURE_RELEASE_AFTER_MS <= now) payOut(sandbox, date)
  }
}
