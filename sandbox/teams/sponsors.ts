import { randomInt } from 'node:crypto'

import type { BookingSponsors } from '@/core/api/records/split'
import {
  SPONSOR_CODE_ALPHABET,
  SPONSOR_CODE_LENGTH,
  SPONSOR_NAME_MAX,
  sponsorAmountError,
  sponsorHoldUntil,
  sponsorLink,
} from '@/rules'

import { billOf } from '../bookings/bill'
import { tellBothSides } from '../bookings/news'
import type { StoredBooking } from '../bookings/records'
import { kept } from '../kept'
import { askForMoney } from '../payments/attempts'
import { receive } from '../payments/bill'
import { refund } from '../payments/refund'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'

type Sponsoring = {
  code: string
  bookingId: string
  isOpen: boolean
  sponsors: BookingSponsors['sponsors']
}

/** By the ids of their bookings. */
const sponsoringOf = kept(() => new Map<string, Sponsoring>())

const newCode = () =>
  Array.from({ length: SPONSOR_CODE_LENGTH }, () =>
    SPONSOR_CODE_ALPHABET.charAt(randomInt(SPONSOR_CODE_ALPHABET.length)),
  ).join('')

export function sponsorsOf(
  sandbox: Sandbox,
  booking: StoredBooking,
  origin: string,
): BookingSponsors {
  const sponsoring = sponsoringOf(sandbox.world).get(booking.id)
  const isOpen = sponsoring?.isOpen === true && booking.status === 'pending_payment'
  return {
    sponsoredCents: booking.sponsorPaidCents ?? 0,
    leftCents: billOf(sandbox, booking).dueCents(),
    totalCents: booking.totalCharged,
    sponsors: sponsoring?.sponsors ?? [],
    link: isOpen ? { url: sponsorLink(origin, sponsoring.code) } : null,
    holdExpiresAt: isOpen ? booking.holdExpiresAt : null,
  }
}

/** Lets others pay a part of a held booking, which keeps its time for longer meanwhile. */
export function openSponsoring(sandbox: Sandbox, booking: StoredBooking) {
  const { world } = sandbox
  if (booking.status !== 'pending_payment' || !booking.teamId) refuse(409, 'BOOKING_NOT_PAYABLE')
  if (booking.inside.splitMemberIds) refuse(409, 'SPLIT_REQUESTED')
  const until = sponsorHoldUntil(
    world.now(),
    Date.parse(booking.startDatetime),
    Date.parse(booking.holdExpiresAt ?? ''),
  )
  booking.holdExpiresAt = new Date(until ?? refuse(409, 'TOO_CLOSE_TO_START')).toISOString()
  const known = sponsoringOf(world).get(booking.id)
  if (known) known.isOpen = true
  else {
    const sponsoring = { code: newCode(), bookingId: booking.id, isOpen: true, sponsors: [] }
    sponsoringOf(world).set(booking.id, sponsoring)
  }
  tellBothSides(sandbox, booking)
}

export function closeSponsoring(sandbox: Sandbox, booking: StoredBooking) {
  const sponsoring = sponsoringOf(sandbox.world).get(booking.id)
  if (sponsoring) sponsoring.isOpen = false
  tellBothSides(sandbox, booking)
}

/** What a link is about. */
export function sponsoringWith(world: World, code: string) {
  const sponsoring = [...sponsoringOf(world).values()].find((one) => one.code === code)
  const booking = world.bookings.get(sponsoring?.bookingId ?? '')
  return sponsoring && booking ? { sponsoring, booking } : refuse(404, 'NOT_FOUND')
}

type Gift = { name: string; phone: string; amountCents: number }

/** Sends a prompt to somebody who has no app. */
export function payAsSponsor(sandbox: Sandbox, code: string, { name, phone, amountCents }: Gift) {
  const { sponsoring, booking } = sponsoringWith(sandbox.world, code)
  const bill = billOf(sandbox, booking)
  if (!sponsoring.isOpen || !bill.isOpen()) refuse(409, 'SPONSOR_LINK_CLOSED')
  const problem = sponsorAmountError(amountCents, bill.dueCents())
  if (problem) refuse(400, problem)
  booking.paymentStarted = true
  askForMoney(sandbox, {
    by: 'mpesa',
    phone,
    payerId: null,
    forId: booking.id,
    purpose: `sponsor:${phone}`,
    amountCents,
    text: `${booking.listing?.title}, ${booking.bookingRef}`,
    onFail: bill.tell,
    spend: (payment) => {
      const keptCents = Math.min(payment.amountCents, bill.dueCents())
      const isLate = !bill.isOpen() || keptCents === 0
      const backCents = isLate ? payment.amountCents : payment.amountCents - keptCents
      // Others may have paid it meanwhile.
      refund(sandbox, [{ ...payment }], {
        cents: backCents,
        type: 'renter_credit',
        notes: `${booking.bookingRef} was paid already`,
      })
      if (isLate) return true
      booking.sponsorPaidCents = (booking.sponsorPaidCents ?? 0) + keptCents
      sponsoring.sponsors.push({
        name: name.trim().slice(0, SPONSOR_NAME_MAX) || 'A supporter',
        amountCents: keptCents,
      })
      return receive(sandbox, bill, { ...payment, amountCents: keptCents })
    },
  })
}
