import type { Adventure } from '@/core/api/records/activity'
import {
  CONTRIBUTION_MAX_CENTS,
  CONTRIBUTION_MESSAGE_MAX,
  CONTRIBUTION_MIN_CENTS,
  formatKes,
  goalPercent,
  STK_PUSH_TIMEOUT_MS,
} from '@/rules'

import { countIn, textIn, type Body } from '../http'
import { newId } from '../ids'
import { refuseContactDetails } from '../listings/reviews'
import { sendNotice, tellApps } from '../notifications/push'
import type { Bill } from '../payments/bill'
import { leftIn, paidIn } from '../payments/records'
import { refund } from '../payments/refund'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import type { StoredActivity, StoredDate, StoredGift } from './records'
import { activityWith, datesAhead, dateWith } from './seats'
import { activitiesOf } from './store'

/* What people give to an event's cause. It is paid out with the date that it was given for. */

const giftsOf = (world: World, activityId: string) =>
  [...activitiesOf(world).gifts.values()].filter((gift) => gift.activityId === activityId)

const isGiven = ({ status }: StoredGift) => status === 'given'

const givenFor = (world: World, { id, activityId }: StoredDate) =>
  giftsOf(world, activityId).filter((gift) => gift.dateId === id && isGiven(gift))

const reviewOf = (world: World, { activityId }: StoredDate) =>
  activityWith(world, activityId).cause?.review

/** What a date's gifts have brought in for its host. For a refused cause that is nothing. */
export const giftedOn = (world: World, date: StoredDate) =>
  reviewOf(world, date) === 'rejected'
    ? 0
    : leftIn(givenFor(world, date).flatMap(({ payments }) => payments))

/** Whether ZUVO still has to say if the host may have what was given. */
export const awaitsReview = (world: World, date: StoredDate) =>
  reviewOf(world, date) === 'pending' && giftedOn(world, date) > 0

/** People give until an event is over. A fundraiser without tickets has no event, only this time. */
const takesGifts = (world: World, { activityId, startAt, endAt, status }: StoredDate) =>
  status === 'scheduled' &&
  world.now() < (activityWith(world, activityId).ticketing ? endAt : startAt)

/** The one that gifts are for now. */
const nextDate = (world: World, activityId: string) =>
  datesAhead(world, activityId).find((date) => takesGifts(world, date))

const isOpenFor = (world: World, { id, status, cause }: StoredActivity) =>
  status === 'active' &&
  cause?.open === true &&
  cause.review === 'approved' &&
  nextDate(world, id) !== undefined

/** What a cause has been given, as its page tells it. */
export function causeOf(
  world: World,
  activity: StoredActivity,
  viewer?: Person,
): Adventure['contributions'] {
  const { cause } = activity
  if (!cause) return null
  const given = giftsOf(world, activity.id).filter(isGiven)
  const raisedCents = given.reduce((sum, { amountCents }) => sum + amountCents, 0)
  const own = given.findLast(({ personId }) => personId === viewer?.id)
  return {
    open: isOpenFor(world, activity),
    review: cause.review,
    reviewNote: cause.note,
    raisedCents,
    goalCents: cause.goalCents,
    percent: goalPercent(raisedCents, cause.goalCents),
    contributors: new Set(given.map(({ personId }) => personId)).size,
    own: own && { ref: own.ref, amountCents: own.amountCents },
    recent: given
      .sort((a, b) => b.at - a.at)
      .slice(0, 50)
      .map(({ personId, isAnonymous, amountCents, message }) => ({
        name: isAnonymous
          ? 'Anonymous'
          : (world.people.get(personId)?.record.full_name ?? 'Somebody'),
        amountCents,
        message,
      })),
  }
}

/** A gift that is still to be paid. */
export function pledge(
  world: World,
  activity: StoredActivity,
  giver: Person,
  body: Body,
): StoredGift {
  if (activity.cause && activity.cause.review !== 'approved') refuse(409, 'CAUSE_UNDER_REVIEW')
  const date = nextDate(world, activity.id)
  if (!date || !isOpenFor(world, activity)) return refuse(409, 'SESSION_CLOSED')
  const message = body.message === undefined ? null : textIn(body, 'message').trim()
  if (message && message.length > CONTRIBUTION_MESSAGE_MAX) {
    refuse(400, 'VALIDATION_FAILED', { field: 'message' })
  }
  refuseContactDetails(message ?? '')

  const { gifts } = activitiesOf(world)
  const amountCents = countIn(body, 'amount_cents', [
    CONTRIBUTION_MIN_CENTS,
    CONTRIBUTION_MAX_CENTS,
  ])
  const isAnonymous = body.anonymous === true
  // Pressed again after a lost answer: the same prompt still stands.
  const same = giftsOf(world, activity.id).find(
    (gift) =>
      gift.status === 'unpaid' && gift.personId === giver.id && gift.amountCents === amountCents,
  )
  if (same && world.now() < same.at + STK_PUSH_TIMEOUT_MS) {
    return Object.assign(same, { message, isAnonymous })
  }
  // Its prompt ran out. Should it be paid all the same, that money goes to the giver's wallet.
  if (same) same.status = 'returned'
  const gift: StoredGift = {
    id: newId(),
    ref: `GF-${String(gifts.size + 1).padStart(5, '0')}`,
    activityId: activity.id,
    dateId: date.id,
    personId: giver.id,
    at: world.now(),
    amountCents,
    message,
    isAnonymous,
    status: 'unpaid',
    payments: [],
  }
  gifts.set(gift.id, gift)
  return gift
}

export function giftBill(sandbox: Sandbox, gift: StoredGift): Bill {
  const { world } = sandbox
  const activity = activityWith(world, gift.activityId)
  const route = `/adventure/${activity.id}`
  return {
    id: gift.id,
    purpose: 'gift',
    buyerId: gift.personId,
    text: `Contribution ${gift.ref}`,
    ref: gift.ref,
    payments: gift.payments,
    dueCents: () => gift.amountCents - paidIn(gift.payments),
    refuseUnpayable: () => {
      if (gift.status !== 'unpaid') refuse(409, 'ALREADY_PAID')
    },
    // A prompt that is answered too late gives the money back.
    isOpen: () => gift.status === 'unpaid' && takesGifts(world, dateWith(world, gift.dateId)),
    tell: () => tellApps(sandbox, gift.personId, route),
    settle: () => {
      gift.status = 'given'
      const title = 'Somebody gave to your cause'
      sendNotice(sandbox, activity.hostId, { title, body: activity.title, route })
      tellApps(sandbox, gift.personId, route)
    },
  }
}

/** A date is called off: what was given for it goes to the event's next one, or back. */
export function releaseGifts(sandbox: Sandbox, date: StoredDate) {
  const next = nextDate(sandbox.world, date.activityId)
  if (!next) return returnGifts(sandbox, date, 'the event was cancelled')
  for (const gift of giftsOf(sandbox.world, date.activityId)) {
    if (gift.dateId === date.id) gift.dateId = next.id
  }
}

/** Nobody may keep what was given for a cause that ZUVO has refused. */
export function returnRefusedGifts(sandbox: Sandbox, date: StoredDate) {
  if (reviewOf(sandbox.world, date) !== 'rejected') return
  returnGifts(sandbox, date, 'ZUVO didn’t approve the fundraiser')
}

function returnGifts(sandbox: Sandbox, date: StoredDate, why: string) {
  const { title } = activityWith(sandbox.world, date.activityId)
  for (const gift of givenFor(sandbox.world, date)) {
    gift.status = 'returned'
    refund(sandbox, gift.payments, {
      cents: gift.amountCents,
      type: 'cancellation_refund',
      notes: `${gift.ref}: ${why}`,
    })
    sendNotice(sandbox, gift.personId, {
      title: `${formatKes(gift.amountCents)} is in your ZUVO wallet`,
      body: `What you gave to “${title}” is back: ${why}.`,
      route: '/wallet',
    })
  }
}
