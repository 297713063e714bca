import { ADVENTURE_RELEASE_AFTER_MS, hostFeeBps, minimumDueAt, organiserPayout } from '@/rules'

import { sendNotice } from '../notifications/push'
import { leftIn } from '../payments/records'
import { moveMoney } from '../payments/wallet'
import type { Sandbox } from '../sandbox'
import { titled } from '../titled'
import type { World } from '../world'
import { addWeeklyDates } from './dates'
import { awaitsReview, giftedOn, releaseGifts, returnRefusedGifts } from './gifts'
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
  if (awaitsReview(world, date)) return
  returnRefusedGifts(sandbox, date)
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

/** Once only: whoever leaves after that calls nothing off, and whoever stays can count on it. */
function decideIfEnoughCome(sandbox: Sandbox, date: StoredDate) {
  const { world } = sandbox
  const activity = activityWith(world, date.activityId)
  if (!date.awaitsMinimum || world.now() < minimumDueAt(activity, date.startAt)) return
  date.awaitsMinimum = false
  if (seatsOn(world, date).going >= (activity.minParticipants ?? 0)) return
  const reason = 'Not enough people joined'
  cancelDate(sandbox, date, reason)
  sendNotice(sandbox, activity.hostId, {
    title: 'Your date is cancelled',
    body: `${titled(activity.title, date.startAt)}\n${reason}`,
    route: `/adventure/session/${date.id}`,
  })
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
    if (date.status === 'scheduled') decideIfEnoughCome(sandbox, date)
    if (date.status === 'cancelled' || date.releasedAt !== null) continue
    if (date.endAt <= now && !date.ratingAsked) askHowItWas(sandbox, date)
    if (date.endAt + ADVENTURE_RELEASE_AFTER_MS <= now) payOut(sandbox, date)
  }
}
