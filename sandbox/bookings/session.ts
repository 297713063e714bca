/*
 * Says what an active booking can still do, sells it more time and brings it to its end. One list
 * of extensions feeds both the view of a session and the purchase. A purchase checks that list
 * when the payer asks and again when the money is to be spent, since the place may have been taken
 * in between. An ended session and a no-show first write their own timer and move the renter's
 * score, then share the last step, which sets the status, the payout time and the news. That order
 * matters, because the last step reads the timer and the overtime from the booking.
 */
import type { BookingSession } from '@/core/api/records/booking'
import {
  autoEndAt,
  canStillExtend,
  extensionOptions,
  formatKes,
  FIFTIETH_BOOKING,
  groupOf,
  loyaltyTierFor,
  MINUTE_MS,
  overtimeMinutes,
  quoteExtension,
  requiresConditionRecord,
  returnPunctualityEvent,
  settleOvertime,
} from '@/rules'

import { readAll } from '../calendars/read'
import { lacksReturnPhotos, routeTo } from '../condition/records'
import { listingOf } from '../listings/find'
import type { StoredListing } from '../listings/records'
import { freeUntil } from '../listings/taken'
import { askForMoney, openAttempt } from '../payments/attempts'
import { moveScore } from '../people/scores'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { titled } from '../titled'
import type { Person, World } from '../world'
import { kindOf } from './kinds/kinds'
import { notify, tellBothSides } from './news'
import { isCompleted } from './outcome'
import { hostGets } from './price'
import type { StoredBooking } from './records'
import { payoutAt } from './release'

/** What each minute past the end costs; null where the place just closes. */
export const latePerMinute = (listing: StoredListing, booking: StoredBooking) =>
  kindOf(booking).latePerMinute?.(listing, booking) ?? null

/** When somebody else needs the place, after this booking's end. */
const neededAt = (
  world: World,
  listing: StoredListing,
  { id, endDatetime, spots = 1 }: StoredBooking,
) => freeUntil(world, listing, { id, end: Date.parse(endDatetime), spots })

/** When a session ends by itself: a little after its paid end, or when the place is needed. */
export function closesAt(world: World, booking: StoredBooking): number {
  // Without its listing a booking has no late rate and no next taker, so just the paid end and
  // closesAfterMs count.
  const listing = world.listings.get(booking.listingId)
  const paidEnd = Date.parse(booking.endDatetime)
  const next = listing ? neededAt(world, listing, booking) : null
  if (listing && latePerMinute(listing, booking) !== null) return autoEndAt(paidEnd, next)
  // Whichever comes first. With a paid end of 17:00, a closesAfterMs of 15 minutes and the place
  // needed at 17:05, this gives 17:05; with nobody next, Infinity drops out and it gives 17:15.
  return Math.min(paidEnd + (kindOf(booking).closesAfterMs ?? 0), next ?? Infinity)
}

export function sessionOf(world: World, booking: StoredBooking): BookingSession {
  if (booking.status !== 'active') refuse(409, 'SESSION_NOT_ACTIVE')
  const listing = listingOf(world, booking.listingId)
  const now = world.now()
  const closes = closesAt(world, booking)
  // Null means that late minutes aren't billed, and the app gets an extend_window. With a rate
  // that window is null, as the session runs on into overtime instead.
  const lateCents = latePerMinute(listing, booking)
  const more = extensions(world, listing, booking)
  const attempt = openAttempt(world, booking.id, 'extension')
  return {
    scheduled_end: booking.endDatetime,
    // Sent before the end too, so that the app knows what comes then.
    extend_window:
      lateCents !== null
        ? null
        : {
            time_up: now >= Date.parse(booking.endDatetime),
            open: now < closes && more.length > 0,
            paid_end: booking.endDatetime,
            closes_at: new Date(closes).toISOString(),
          },
    overtime: { rate_per_min_cents: lateCents ?? 0 },
    extension_options: more.map(({ minutes, totalCents, problem }) => ({
      minutes,
      total_cents: totalCents,
      available: problem === null,
      ...(problem && { reason: problem }),
    })),
    pending_attempt: attempt ? { purpose: 'extension', attempt_id: attempt.id } : null,
  }
}

// More time

/** What can be added now, with its price. Times at which the place is closed aren't offered. */
function extensions(world: World, listing: StoredListing, booking: StoredBooking) {
  const end = new Date(booking.endDatetime)
  const { moreTime } = kindOf(booking)
  const { rates, movedMs } = booking.inside
  // An empty list covers a kind that sells no more time, a booking without stored rates, and an
  // end for which it is too late.
  if (!moreTime || !rates || !canStillExtend(end, world.now())) return []
  const pricing = moreTime.pricing(booking)
  const next = neededAt(world, listing, booking) ?? Infinity

  return extensionOptions(pricing).flatMap((minutes) => {
    const newEnd = new Date(end.getTime() + minutes * MINUTE_MS)
    // The added time is priced as if the booking had never been moved. With an end of 17:00, a
    // movedMs of 30 minutes and 60 minutes more, the price is that of 16:30 to 17:30, while newEnd
    // is still 18:00.
    const baseCents = moreTime.baseCents(listing, booking, {
      start: new Date(end.getTime() - movedMs),
      end: new Date(newEnd.getTime() - movedMs),
    })
    // No price means that the option is left out altogether; one with a problem stays in the list,
    // so that the app can show why it can't be had.
    if (baseCents === null) return []
    const isOver = newEnd.getTime() <= world.now()
    // With an end of 17:00 and the clock at 17:20, 15 more minutes are too short, as they end at
    // 17:15. If the place is needed at 18:00, 60 minutes still fit, because ending exactly then is
    // no clash.
    const problem = isOver ? 'EXTENSION_TOO_SHORT' : newEnd.getTime() > next ? 'SLOT_TAKEN' : null
    return [{ ...quoteExtension({ ...rates, minutes, pricing, baseCents }), newEnd, problem }]
  })
}

/**
 * The offer may carry a problem, so callers have to look at that as well as at null.
 */
function extensionOf(world: World, booking: StoredBooking, minutes: number) {
  const offer =
    booking.status === 'active' &&
    extensions(world, listingOf(world, booking.listingId), booking).find(
      (one) => one.minutes === minutes,
    )
  // Turns the false of an inactive booking and the undefined of an unknown number of minutes into
  // null, which the ?? in extend needs: it would let false through.
  return offer || null
}

/** Asks for the price of more time. It is added as soon as that is paid. */
export function extend(
  sandbox: Sandbox,
  booking: StoredBooking,
  { payer, phone, minutes }: { payer: Person; phone: string; minutes: number },
) {
  const { world } = sandbox
  // Their family pays, which it can't do for more time.
  if (payer.record.teen) refuse(403, 'TEEN_NOT_ALLOWED')
  // Checked here for its own code; extensionOf would give null too, and the payer would read
  // EXTENSION_NOT_OFFERED.
  if (booking.status !== 'active') refuse(409, 'SESSION_NOT_ACTIVE')
  // Has to come before the offer, so that what is read from the calendars can count when the offer
  // looks for the next taker.
  readAll(world, listingOf(world, booking.listingId))
  const offer = extensionOf(world, booking, minutes) ?? refuse(400, 'EXTENSION_NOT_OFFERED')
  if (offer.problem) refuse(409, offer.problem)
  // Kept for spend. If another extension is paid first, the end has moved, and this offer's price
  // and newEnd belong to the old one.
  const paidEnd = booking.endDatetime

  return askForMoney(sandbox, {
    payerId: payer.id,
    forId: booking.id,
    purpose: 'extension',
    by: 'mpesa',
    phone,
    amountCents: offer.totalCents,
    text: `${minutes} more minutes of ${booking.bookingRef}`,
    onFail: () => tellBothSides(sandbox, booking),
    spend: (payment) => {
      // Worked out anew with the clock and the bookings of that moment. An option that is no
      // longer offered gives undefined, which isn't null and so counts as not free.
      const isStillFree = extensionOf(world, booking, minutes)?.problem === null
      if (booking.endDatetime !== paidEnd || !isStillFree) return false
      booking.endDatetime = offer.newEnd.toISOString()
      if (booking.timer) booking.timer.status = 'extended'
      // Of the whole rental: fees of its parts would be rounded once for each.
      const hadCents = hostGets(booking, booking.baseAmount)
      // Only after hadCents is taken: the payout grows by the difference between the host's share
      // of the new base and that of the old one. If those were 1350 and 900, it would grow by 450.
      booking.baseAmount += offer.baseCents
      booking.ownerPayout += hostGets(booking, booking.baseAmount) - hadCents
      booking.platformFee += offer.platformFeeCents
      booking.protectionFee += offer.protectionFeeCents
      booking.totalCharged += offer.totalCents
      booking.inside.payments.push({ ...payment, justFor: 'rental' })
      tellBothSides(sandbox, booking)
      notify(sandbox, booking.ownerId, booking, { title: 'Booking extended' })
      return true
    },
  })
}

// The end

export function endSession(sandbox: Sandbox, booking: StoredBooking, at = sandbox.world.now()) {
  // Also keeps a second call from adding the overtime to the payout again, since the first one
  // leaves the status completed.
  if (booking.status !== 'active') refuse(409, 'SESSION_NOT_ACTIVE')
  const listing = sandbox.world.listings.get(booking.listingId)
  const lateCents = listing ? latePerMinute(listing, booking) : null
  const minutesLate = lateCents === null ? 0 : overtimeMinutes(new Date(booking.endDatetime), at)
  // At 500 cents a minute and 12 minutes late this is 6000 cents; where the place just closes, it
  // is 0.
  const overtimeCharge = minutesLate * (lateCents ?? 0)
  const { fromDepositCents, owedCents } = settleOvertime(overtimeCharge, booking.depositAmount)

  // Has to be on the booking before complete, which reads the timer and overtimeOwed for its
  // message. The owner's payout grows just by the part that the deposit covers; the rest is kept
  // as overtimeOwed.
  Object.assign(booking, {
    timer: {
      actualStart: booking.timer?.actualStart ?? null,
      status: 'ended',
      overtimeMinutes: minutesLate,
    },
    overtimeCharge,
    overtimeFromDeposit: fromDepositCents,
    overtimeOwed: owedCents,
    ownerPayout: booking.ownerPayout + fromDepositCents,
  } satisfies Partial<StoredBooking>)
  moveScore(sandbox.world, booking.renterId, returnPunctualityEvent(minutesLate), at)
  complete(sandbox, booking, at)
}

/** Nobody came: the owner is paid all the same. */
export function endAsNoShow(sandbox: Sandbox, booking: StoredBooking, at: number) {
  // The status no_show is what makes complete choose its other message. No overtime is worked out,
  // as nobody stayed late.
  booking.timer = { actualStart: null, status: 'no_show' }
  moveScore(sandbox.world, booking.renterId, 'noShow', at)
  complete(sandbox, booking, at)
}

/**
 * The common end of both ways above. The timer must be set by then, and the status and endedAt are
 * set before payoutAt and isCompleted are given the booking.
 */
export function complete(sandbox: Sandbox, booking: StoredBooking, at: number) {
  booking.status = 'completed'
  booking.inside.endedAt = at
  booking.fundsReleaseAt = payoutAt(sandbox.world, booking)
  const renter = sandbox.world.people.get(booking.renterId)
  if (renter && isCompleted(booking)) {
    // A renter without a count starts at 0, so their first completed booking gives 1, and the tier
    // follows from the new count.
    const completed = (renter.record.completed_bookings ?? 0) + 1
    renter.record.completed_bookings = completed
    renter.record.loyalty_tier = loyaltyTierFor(completed)
    // Compared for equality, so that the score moves when the count reaches this number and not
    // again for the bookings after it.
    if (completed === FIFTIETH_BOOKING) {
      moveScore(sandbox.world, renter.id, 'fiftiethBooking', at)
    }
  }
  tellBothSides(sandbox, booking)
  const { renterId, timer, overtimeOwed = 0, listing, startDatetime } = booking
  if (timer?.status === 'no_show') {
    // Where a condition record is required, the message doesn't promise the rest of the time.
    const isHandedOver = listing !== null && requiresConditionRecord(groupOf(listing.category))
    const rest = isHandedOver ? '' : '. The time stays yours until its end.'
    notify(sandbox, renterId, booking, {
      title: 'Marked as a no-show',
      body: `${titled(listing?.title, startDatetime)}${rest}`,
    })
  } else {
    notify(sandbox, renterId, booking, {
      title: 'Session complete',
      ...(overtimeOwed > 0 && { body: `${formatKes(overtimeOwed)} overtime to pay` }),
    })
  }
  // Asked after both endings, apart from the renter's message, because this one goes to the owner.
  if (lacksReturnPhotos(sandbox.world, booking)) {
    notify(sandbox, booking.ownerId, booking, {
      title: 'Take the return photos',
      route: routeTo(booking, 'return'),
    })
  }
}
