import { companyRateDiscount } from '@/rules'

import { playOn } from '../challenges/pitch'
import type { Bill } from '../payments/bill'
import { paidIn } from '../payments/records'
import { rewardInviter } from '../people/credit'
import { broughtBy } from '../promotions/store'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { askAboutBooking } from '../teams/polls'
import { splitAsChosen } from '../teams/splits'
import type { World } from '../world'
import { kindOf } from './kinds/kinds'
import { notify, tellBothSides } from './news'
import { outcomeOf } from './outcome'
import type { StoredBooking } from './records'
import { releaseUnpaid } from './release'

export const paidCents = ({ inside }: StoredBooking) => paidIn(inside.payments)

/** What still has to arrive before the time is the renter's. */
const dueCents = (booking: StoredBooking) =>
  booking.totalCharged - (booking.balanceDue ?? 0) - paidCents(booking)

/** A pass for today is still good when the doors have long been open. */
function neededBy(world: World, booking: StoredBooking): number {
  const start = Date.parse(booking.startDatetime)
  return world.now() < start ? start : kindOf(booking).entry(booking).closesAt
}

/** What is to be paid for a held booking. */
export const billOf = (sandbox: Sandbox, booking: StoredBooking): Bill => ({
  id: booking.id,
  purpose: 'booking',
  buyerId: booking.renterId,
  text: `Booking ${booking.bookingRef}`,
  ref: booking.bookingRef,
  forOthers: {
    type: 'booking',
    status: () => outcomeOf(booking),
    bought: { category: booking.listing?.category ?? 'sports_pitch' },
    title: booking.listing?.title ?? 'a booking',
    startsAt: Date.parse(booking.startDatetime),
    isForDays: booking.isDayPass || booking.isMembership,
    neededBy: neededBy(sandbox.world, booking),
    route: `/booking/${booking.id}`,
    listingId: booking.listingId,
    feeCents: booking.platformFee,
    giveDiscount: (bps, paidCents) => {
      const { baseAmount, offerDiscount, totalCharged, inside } = booking
      const { quietCents = 0, longStayCents = 0 } = inside
      const offCents = (offerDiscount ?? 0) + quietCents + longStayCents
      // A deposit, or a company's part of the price, holds as much less of the rental.
      const partOf = (cents: number) => Math.floor((cents * paidCents) / totalCharged)
      const discountCents = companyRateDiscount(
        partOf(baseAmount + offCents),
        bps,
        partOf(offCents),
      )
      booking.ownerPayout -= discountCents
      return discountCents
    },
    wait: (until) => {
      if (until === null) return releaseUnpaid(sandbox, booking, 'payment_failed')
      booking.holdExpiresAt = new Date(until).toISOString()
      booking.inside.waitsForAnswer = true
      tellBothSides(sandbox, booking)
    },
    share: (coPay) => {
      booking.coPay = coPay
      tellBothSides(sandbox, booking)
    },
  },
  isTeams: Boolean(booking.teamId),
  laterCents: () =>
    booking.status === 'pending_payment' || booking.status === 'confirmed'
      ? (booking.balanceDue ?? 0)
      : 0,
  get payments() {
    return booking.inside.payments
  },
  dueCents: () => dueCents(booking),
  refuseUnpayable: () => {
    if (booking.status === 'payment_failed') refuse(409, 'HOLD_EXPIRED')
    if (booking.status !== 'pending_payment') refuse(409, 'BOOKING_NOT_PAYABLE')
    if (booking.inside.waitsForAnswer) refuse(409, 'APPROVAL_ALREADY_SENT')
  },
  noteBegun: () => {
    booking.paymentStarted = true
    // Whoever pays anew has chosen anew who shares the price.
    booking.coPay = null
  },
  isOpen: () => booking.status === 'pending_payment',
  tell: () => {
    booking.walletCreditApplied = paidIn(booking.inside.payments, 'wallet')
    tellBothSides(sandbox, booking)
  },
  settle: () => confirm(sandbox, booking),
})

/** Boost takes its part of the rental from what the owner gets. */
function payForPromotion(world: World, booking: StoredBooking) {
  const { renterId, listingId: targetId, baseAmount, ownerPayout, inside } = booking
  const cents = baseAmount - (inside.cleaningCents ?? 0)
  inside.brought = broughtBy(world, renterId, { targetId, cents, mostCents: ownerPayout })
  booking.ownerPayout -= inside.brought?.feeCents ?? 0
}

function confirm(sandbox: Sandbox, booking: StoredBooking) {
  Object.assign(booking, {
    status: 'confirmed',
    holdExpiresAt: null,
    coPay: null,
    walletCreditApplied: paidIn(booking.inside.payments, 'wallet'),
    invoiceNumber: booking.bookingRef.replace('ZV', 'RCT'),
  })
  booking.inside.waitsForAnswer = false
  payForPromotion(sandbox.world, booking)
  tellBothSides(sandbox, booking)
  playOn(sandbox, booking)
  const { splitMemberIds } = booking.inside
  if (splitMemberIds) splitAsChosen(sandbox, booking, splitMemberIds)
  askAboutBooking(sandbox, booking)
  rewardInviter(sandbox, booking)
  notify(sandbox, booking.renterId, booking, { title: 'Booking confirmed' })
  notify(sandbox, booking.ownerId, booking, { title: 'New booking' })
}
