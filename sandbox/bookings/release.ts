import {
  DAY_MS,
  eatDateOf,
  GROUP_RULES,
  groupOf,
  HOUR_MS,
  nightsBetween,
  SERVICE_DELIVERY_CONFIRM_MS,
  STAY_EARLY_RELEASE_AFTER_MS,
  STAY_EARLY_RELEASE_NIGHTS,
  stayEarlyReleaseCents,
} from '@/rules'

import { backAt } from '../condition/records'
import { iso } from '../http'
import { leftIn, type Payment } from '../payments/records'
import { refund as giveBack, refundShares } from '../payments/refund'
import { moveMoney } from '../payments/wallet'
import { moveOwnerScore, moveScore } from '../people/scores'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { tellBothSides } from './news'
import type { StoredBooking } from './records'

/**
 * Gives money back to all who paid for a booking, in proportion: the deposit to those who paid it,
 * and anything else to nobody for having been late.
 */
export function refund(
  sandbox: Sandbox,
  booking: StoredBooking,
  what: Parameters<typeof giveBack>[2],
) {
  const isDeposit = what.type === 'deposit_refund'
  const payments = refundable(booking)
  giveBack(sandbox, isDeposit ? payments.filter(holdsDeposit) : payments, what)
}

const refundable = ({ inside }: StoredBooking) =>
  inside.payments.filter(({ justFor }) => justFor !== 'overtime')

/** What was paid for the time itself, less what a company had back of it at once. */
export const rentalPaid = (booking: StoredBooking) =>
  leftIn(refundable(booking)) - booking.depositAmount

const holdsDeposit = ({ justFor }: Payment) => justFor === undefined

const depositLeft = ({ depositAmount, overtimeFromDeposit = 0 }: StoredBooking) =>
  depositAmount - overtimeFromDeposit

/** What somebody gets back of a deposit, if all goes well. It needn't be theirs who booked. */
export function depositOwedTo(world: World, booking: StoredBooking, { id }: Person): number {
  const shares = refundShares(world, booking.inside.payments.filter(holdsDeposit), {
    cents: depositLeft(booking),
    buyerId: id,
  })
  return shares.find(({ to }) => to === 'wallet')?.cents ?? 0
}

/** By when work is to be handed over that an appointment was for; null before its end. */
export const deliveryDueAt = ({ inside: { endedAt, service } }: StoredBooking): number | null =>
  endedAt && service?.deliveryDays ? endedAt + service.deliveryDays * DAY_MS : null

/**
 * When it was surely over; null before its end. Whoever didn’t check in may be there for as long as they
 * have paid for, and “End session” brings no car back.
 */
export function overAt(world: World, booking: StoredBooking): number | null {
  const { timer, endDatetime, inside } = booking
  const isInUseUntil =
    timer?.status === 'no_show' ? Date.parse(endDatetime) : backAt(world, booking)
  return inside.endedAt && Math.max(inside.endedAt, isInUseUntil ?? 0)
}

/**
 * When the owner is paid for what is over. Work that is handed over later has to be there first; only
 * where nobody checked in, it is paid some days after it was due, as there may be none.
 */
export function payoutAt(world: World, booking: StoredBooking): string | null {
  const { listing, timer, inside } = booking
  const { service } = inside
  if (service?.deliveryDays) {
    const dueAt = timer?.actualStart ? null : deliveryDueAt(booking)
    const from = Math.min(service.delivery?.at ?? Infinity, dueAt ?? Infinity)
    return from < Infinity ? iso(from + SERVICE_DELIVERY_CONFIRM_MS) : null
  }
  const { disputeWindowHours } = GROUP_RULES[listing ? groupOf(listing.category) : 'sports']
  const from = overAt(world, booking)
  return from === null ? null : iso(from + disputeWindowHours * HOUR_MS)
}

/**
 * Until when somebody can report a problem. Work that never comes is never over: its customer has
 * the same time for that as to confirm it, counted from the day it is due or from now.
 */
export function reportableUntil(
  world: World,
  booking: StoredBooking,
  { id }: Person,
): string | null {
  const { status, fundsReleaseAt, renterId } = booking
  const dueAt = deliveryDueAt(booking)
  const isAwaited = status === 'completed' && dueAt !== null && renterId === id
  if (fundsReleaseAt || !isAwaited) return fundsReleaseAt
  return iso(Math.max(dueAt, world.now()) + SERVICE_DELIVERY_CONFIRM_MS)
}

/** Gives up a time that was never paid for in full. What did arrive goes back. */
export function releaseUnpaid(
  sandbox: Sandbox,
  booking: StoredBooking,
  status: 'payment_failed' | 'cancelled_renter' | 'cancelled_owner',
) {
  const { inside } = booking
  refund(sandbox, booking, {
    cents: booking.totalCharged,
    type: 'renter_credit',
    notes: `${booking.bookingRef} wasn’t paid in full`,
  })
  Object.assign(booking, { status, walletCreditApplied: 0 })
  Object.assign(inside, { payments: [], creditCents: 0 })
  tellBothSides(sandbox, booking)
}

/** What the owner is still to get. */
export const owedToOwner = ({ ownerPayout, inside }: StoredBooking) =>
  ownerPayout - inside.paidOutCents

export function payOwner(sandbox: Sandbox, booking: StoredBooking, amountCents: number) {
  booking.inside.paidOutCents += amountCents
  moveMoney(sandbox, booking.ownerId, {
    type: 'owner_earning',
    amountCents,
    notes: booking.bookingRef,
  })
}

/** The host of a long stay has the money of the first week a day after the guest has come. */
export function releaseFirstNights(sandbox: Sandbox, booking: StoredBooking) {
  const { inside, timer, startDatetime, endDatetime, ownerPayout } = booking
  const nights = nightsBetween(eatDateOf(new Date(startDatetime)), eatDateOf(new Date(endDatetime)))
  const isLongStay = inside.kind === 'stay' && nights > STAY_EARLY_RELEASE_NIGHTS
  const cameAt = Date.parse(timer?.actualStart ?? '')
  if (!isLongStay || inside.paidOutCents > 0) return
  if (sandbox.world.now() < cameAt + STAY_EARLY_RELEASE_AFTER_MS) return
  payOwner(sandbox, booking, stayEarlyReleaseCents(ownerPayout, nights))
}

/** The time for complaints is over: what nobody has claimed of the deposit goes back, once. */
export function returnDeposit(sandbox: Sandbox, booking: StoredBooking) {
  const { inside, bookingRef: notes } = booking
  if (inside.depositReturnedAt) return
  inside.depositReturnedAt = new Date(sandbox.world.now()).toISOString()
  refund(sandbox, booking, { cents: depositLeft(booking), type: 'deposit_refund', notes })
  tellBothSides(sandbox, booking)
}

/** The same, and the owner is paid. */
export function releaseFunds(sandbox: Sandbox, booking: StoredBooking) {
  returnDeposit(sandbox, booking)
  booking.fundsReleasedAt = new Date(sandbox.world.now()).toISOString()
  payOwner(sandbox, booking, owedToOwner(booking))
  if (booking.timer?.actualStart) {
    moveScore(sandbox.world, booking.renterId, 'cleanReturn')
    moveOwnerScore(sandbox.world, booking.ownerId, 'cleanOwnerCompletion')
  }
  tellBothSides(sandbox, booking)
}
