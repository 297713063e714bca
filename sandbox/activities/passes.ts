import {
  ADVENTURE_HOST_FEE_BPS,
  ADVENTURE_RELEASE_AFTER_MS,
  classPackRefund,
  DAY_MS,
  nextPassPeriod,
  organiserPayout,
  PASS_HOLD_MS,
  PASS_PERIOD_MS,
  PASS_REMINDER_MS,
  passRefund,
} from '@/rules'

import { newId } from '../ids'
import { sendNotice, tellApps } from '../notifications/push'
import type { Bill } from '../payments/bill'
import { leftIn, paidIn } from '../payments/records'
import { refund } from '../payments/refund'
import { moveMoney } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { refuseTooYoung } from './age'
import type { StoredActivity, StoredDate, StoredPass, StoredTicket } from './records'
import { activityWith, dateWith } from './seats'
import { activitiesOf } from './store'

/* Monthly passes, and packs of classes. */

const ticketsWith = (world: World, { id }: StoredPass) =>
  [...activitiesOf(world).tickets.values()].filter(({ passId }) => passId === id)

/** Whether a class of a pack is what somebody joined with. */
export const isOnPack = (world: World, { passId }: StoredTicket) =>
  activitiesOf(world).passes.get(passId ?? '')?.kind === 'pack'

/** A class that somebody went to, or will, and one that they gave up too late. */
const isTaken = ({ status, isClassLost }: StoredTicket) => status === 'confirmed' || isClassLost

/**
 * Whether a ticket takes a class off its pack. So does waiting for a date: a place there would be
 * theirs at once.
 */
export const takesClass = (world: World, ticket: StoredTicket) =>
  isTaken(ticket) ||
  (ticket.status === 'waitlisted' && dateWith(world, ticket.dateId).endAt > world.now())

export const classesUsed = (world: World, pass: StoredPass) =>
  ticketsWith(world, pass).filter((ticket) => takesClass(world, ticket)).length

const hasClassesLeft = (world: World, pass: StoredPass) =>
  pass.classes === null || classesUsed(world, pass) < pass.classes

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
        hasClassesLeft(world, pass),
    )
    .sort((a, b) => Number(a.kind === 'pack') - Number(b.kind === 'pack'))[0]

/** Those that are paid and not over yet. */
export const runningPasses = (world: World, activityId: string) =>
  [...activitiesOf(world).passes.values()].filter(
    (pass) =>
      pass.activityId === activityId && pass.status === 'active' && pass.endsAt > world.now(),
  )

/** What is sold now, if it is. */
function offerOf({ passPriceCents, pack }: StoredActivity, kind: StoredPass['kind']) {
  if (kind === 'pack') {
    return pack && { totalCents: pack.priceCents, days: pack.validDays, classes: pack.classes }
  }
  return passPriceCents === null
    ? null
    : { totalCents: passPriceCents, days: PASS_PERIOD_MS / DAY_MS, classes: null }
}

/** A pass that is still to be paid: the one begun before, or a new one. */
export function passToPay(
  sandbox: Sandbox,
  person: Person,
  activity: StoredActivity,
  kind: StoredPass['kind'],
): StoredPass {
  const { world } = sandbox
  if (activity.recurrence !== 'weekly') {
    refuse(409, kind === 'pack' ? 'PACK_WEEKLY_ONLY' : 'PASS_WEEKLY_ONLY')
  }
  if (activity.hostId === person.id) refuse(403, 'HOST_CANNOT_JOIN')
  const now = world.now()
  refuseTooYoung(world, person, activity, now)
  const offer = offerOf(activity, kind)
  if (!offer || activity.status !== 'active') return refuse(409, 'NO_PASS')

  const isOwn = (pass: StoredPass) => pass.personId === person.id && pass.kind === kind
  const running = runningPasses(world, activity.id).filter(isOwn)
  if (kind === 'month' && running.some(({ startsAt }) => startsAt > now)) {
    refuse(409, 'PASS_ALREADY_RENEWED')
  }
  if (kind === 'pack' && running.some((pass) => hasClassesLeft(world, pass))) {
    refuse(409, 'PACK_ALREADY_ACTIVE')
  }

  const { passes } = activitiesOf(world)
  const begun = [...passes.values()].find(
    (pass) => isOwn(pass) && pass.activityId === activity.id && pass.status === 'pending_payment',
  )
  const lastsMs = offer.days * DAY_MS
  const isAsOffered =
    begun?.totalCents === offer.totalCents &&
    begun.classes === offer.classes &&
    begun.endsAt - begun.startsAt === lastsMs
  if (begun && isAsOffered) {
    // Whoever is about to pay keeps it for long enough.
    begun.holdExpiresAt = Math.max(begun.holdExpiresAt ?? 0, now + PASS_HOLD_MS)
    return begun
  }
  if (begun) giveUp(sandbox, begun)
  const pass: StoredPass = {
    id: newId(),
    kind,
    activityId: activity.id,
    personId: person.id,
    status: 'pending_payment',
    createdAt: now,
    holdExpiresAt: now + PASS_HOLD_MS,
    startsAt: now,
    endsAt: now + lastsMs,
    classes: offer.classes,
    totalCents: offer.totalCents,
    payments: [],
    paidAt: null,
    isReminded: false,
  }
  passes.set(pass.id, pass)
  return pass
}

export const nameOf = ({ kind }: StoredPass) => (kind === 'pack' ? 'class pack' : 'monthly pass')
export const refOf = ({ id }: StoredPass) => `PS-${id.slice(0, 6).toUpperCase()}`
const routeOf = ({ activityId }: StoredPass) => `/adventure/${activityId}`

const tell = (sandbox: Sandbox, pass: StoredPass) => tellApps(sandbox, pass.personId, routeOf(pass))

const notify = (sandbox: Sandbox, pass: StoredPass, title: string) =>
  sendNotice(sandbox, pass.personId, {
    title,
    body: activityWith(sandbox.world, pass.activityId).title,
    route: routeOf(pass),
  })

/** A renewal begins where the month before it ends. */
function begin(sandbox: Sandbox, pass: StoredPass) {
  const { world } = sandbox
  const now = world.now()
  const before = runningPasses(world, pass.activityId).find(
    ({ kind, personId }) => kind === 'month' && personId === pass.personId,
  )
  const length = pass.endsAt - pass.startsAt
  const { startsAt } = nextPassPeriod(now, pass.kind === 'month' ? before?.endsAt : null)
  Object.assign(pass, { status: 'active', paidAt: now, holdExpiresAt: null })
  Object.assign(pass, { startsAt, endsAt: startsAt + length })
}

export function passBill(sandbox: Sandbox, pass: StoredPass): Bill {
  const activity = activityWith(sandbox.world, pass.activityId)
  return {
    id: pass.id,
    purpose: 'pass',
    buyerId: pass.personId,
    text: `${activity.title}: ${nameOf(pass)}`,
    ref: refOf(pass),
    forOthers: {
      type: 'pass',
      status: () => pass.status,
      bought: { activity: activity.kind },
      title: `${activity.title}, ${nameOf(pass)}`,
      startsAt: pass.startsAt,
      // It begins when it is paid.
      neededBy: pass.endsAt,
      route: routeOf(pass),
      noApproval: 'TICKETS_NEED_APPROVAL',
      wait: (until) => {
        if (until === null) return giveUp(sandbox, pass)
        pass.holdExpiresAt = until
        tell(sandbox, pass)
      },
    },
    payments: pass.payments,
    dueCents: () => pass.totalCents - paidIn(pass.payments),
    refuseUnpayable: () => {
      if (pass.status !== 'pending_payment') refuse(409, 'PASS_NOT_PAYABLE')
    },
    isOpen: () => pass.status === 'pending_payment',
    tell: () => tell(sandbox, pass),
    settle: () => {
      begin(sandbox, pass)
      notify(sandbox, pass, pass.kind === 'pack' ? 'Your pack is ready' : 'Your pass is ready')
    },
  }
}

/** It was never paid in full. What did arrive goes back. */
export function giveUp(sandbox: Sandbox, pass: StoredPass) {
  refund(sandbox, pass.payments, {
    cents: pass.totalCents,
    type: 'renter_credit',
    notes: `${refOf(pass)} wasn’t paid in full`,
  })
  Object.assign(pass, { status: 'expired', holdExpiresAt: null })
  tell(sandbox, pass)
}

/** The activity has ended for good: whoever holds a pass has what is left of it back. */
export function endPasses(sandbox: Sandbox, activity: StoredActivity) {
  const { world } = sandbox
  const now = world.now()
  for (const pass of runningPasses(world, activity.id)) {
    const baseCents = leftIn(pass.payments)
    const used = ticketsWith(world, pass).filter(isTaken).length
    const cents =
      pass.classes === null
        ? passRefund({
            by: 'host',
            used: used > 0,
            now,
            baseCents,
            paidAt: pass.paidAt ?? now,
            startsAt: pass.startsAt,
            endsAt: pass.endsAt,
          })
        : classPackRefund(baseCents, pass.classes, used)
    refund(sandbox, pass.payments, {
      cents,
      type: 'cancellation_refund',
      notes: `${refOf(pass)}: the host has ended it`,
    })
    pass.endsAt = now
    notify(sandbox, pass, 'It has ended, and the rest of your money is back')
  }
  for (const pass of activitiesOf(world).passes.values()) {
    if (pass.activityId === activity.id && pass.status === 'pending_payment') giveUp(sandbox, pass)
  }
}

/** What the host gets for a pass, once it is over. */
export const earnedWithPass = ({ payments }: StoredPass): number =>
  organiserPayout(leftIn(payments), ADVENTURE_HOST_FEE_BPS).netCents

/** Brings a pass up to the world's clock. */
export function advancePass(sandbox: Sandbox, pass: StoredPass) {
  const { world } = sandbox
  const now = world.now()
  if (pass.status === 'pending_payment' && (pass.holdExpiresAt ?? now) <= now) {
    return giveUp(sandbox, pass)
  }
  if (pass.status !== 'active') return
  const isNearlyOver = pass.kind === 'month' && now >= pass.endsAt - PASS_REMINDER_MS
  if (isNearlyOver && !pass.isReminded && now < pass.endsAt) {
    pass.isReminded = true
    const isRenewed = runningPasses(world, pass.activityId).some(
      ({ personId, kind, startsAt }) =>
        personId === pass.personId && kind === 'month' && startsAt >= pass.endsAt,
    )
    if (!isRenewed)
      notify(sandbox, pass, `Your monthly pass ends in ${PASS_REMINDER_MS / DAY_MS} days`)
  }
  if (now < pass.endsAt + ADVENTURE_RELEASE_AFTER_MS) return
  pass.status = 'expired'
  const activity = activityWith(world, pass.activityId)
  moveMoney(sandbox, activity.hostId, {
    type: 'owner_earning',
    amountCents: earnedWithPass(pass),
    notes: `${activity.title}, ${nameOf(pass)}`,
  })
}
