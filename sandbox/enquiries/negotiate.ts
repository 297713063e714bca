import type { EventEntry } from '@/core/api/records/enquiry'
import {
  ENQUIRY_RESPONSE_SLA_MS,
  HOUR_MS,
  QUOTE_EXPIRY_REMINDER_MS,
  QUOTE_VALIDITY_HOURS,
  quoteTotal,
  venueSurcharge,
  type QuoteItem,
} from '@/rules'

import { holdBooking } from '../bookings/hold'
import { replacedHoldIds } from '../bookings/ownHolds'
import { priceRental } from '../bookings/price'
import type { StoredBooking } from '../bookings/records'
import { readAll } from '../calendars/read'
import { choiceIn, instantIn, type Body } from '../http'
import { listingOf } from '../listings/find'
import { refuseTaken } from '../listings/taken'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { writtenIn } from './ask'
import { tell } from './news'
import { currentQuote, enquiriesOf, isOpen, quotedTime, type StoredEnquiry } from './records'

type Happened = Pick<EventEntry, 'kind' | 'message' | 'quoteVersion'>

const note = (world: World, { events }: StoredEnquiry, happened: Happened) =>
  events.push({ type: 'event', at: new Date(world.now()).toISOString(), ...happened })

function refuseClosed(enquiry: StoredEnquiry) {
  if (isOpen(enquiry)) return
  refuse(409, enquiry.closed?.reason === 'quote_expired' ? 'QUOTE_EXPIRED' : 'ENQUIRY_CLOSED')
}

function close(
  { world }: Sandbox,
  enquiry: StoredEnquiry,
  status: 'declined' | 'withdrawn' | 'expired',
  { reason = status, message }: { reason?: string; message?: string } = {},
) {
  enquiry.status = status
  enquiry.closed = { at: world.now(), reason }
  note(world, enquiry, { kind: status === 'expired' ? 'closed' : status, message })
}

/** Another time than was asked for, if the quote is for one. */
function otherTimeIn(body: Body, now: number) {
  if (body.start === undefined && body.end === undefined) return {}
  const start = instantIn(body, 'start')
  const end = instantIn(body, 'end')
  if (!(now < start.getTime() && start < end)) refuse(400, 'INVALID_TIME_RANGE')
  return { startDatetime: start.toISOString(), endDatetime: end.toISOString() }
}

/** The owner names a price, or the next one. */
export function sendQuote(sandbox: Sandbox, enquiry: StoredEnquiry, body: Body) {
  const { world } = sandbox
  refuseClosed(enquiry)
  const items = (Array.isArray(body.items) ? (body.items as Body[]) : []).map(
    ({ label, amount_cents: amountCents }) => ({ label, amountCents }),
  )
  const { totalCents, error } = quoteTotal(items)
  if (error) return refuse(400, error)
  const hours = choiceIn(body, 'expires_in_hours', QUOTE_VALIDITY_HOURS)
  const { startDatetime, endDatetime } = { ...enquiry, ...otherTimeIn(body, world.now()) }
  const [start, end] = [new Date(startDatetime), new Date(endDatetime)]
  refuseTaken(world, listingOf(world, enquiry.listingId), { start, end, spots: 1 })

  enquiry.quotes.push({
    version: enquiry.quotes.length + 1,
    amountCents: totalCents,
    items: (items as QuoteItem[]).map((item) => ({ ...item, label: item.label.trim() })),
    notes: writtenIn(body, 'notes'),
    ...otherTimeIn(body, world.now()),
    // Nobody can accept it once its time has begun.
    expiresAt: new Date(Math.min(world.now() + hours * HOUR_MS, start.getTime())).toISOString(),
    sentAt: world.now(),
  })
  Object.assign(enquiry, { status: 'quoted', changesRequested: undefined, isReminded: false })
  tell(sandbox, enquiry, 'renter', enquiry.quotes.length > 1 ? 'Updated quote' : 'Your quote is in')
}

export function decline(sandbox: Sandbox, enquiry: StoredEnquiry, reason?: string) {
  refuseClosed(enquiry)
  close(sandbox, enquiry, 'declined', { message: reason })
  tell(sandbox, enquiry, 'renter', 'Your enquiry was declined')
}

export function withdraw(sandbox: Sandbox, enquiry: StoredEnquiry) {
  refuseClosed(enquiry)
  close(sandbox, enquiry, 'withdrawn')
  tell(sandbox, enquiry, 'owner', 'An enquiry was withdrawn')
}

/** One side has left ZUVO. The other needn't wait for an answer. */
export function endEnquiries(sandbox: Sandbox, { id }: Person) {
  for (const enquiry of [...enquiriesOf(sandbox.world).values()].filter(isOpen)) {
    if (enquiry.renterId === id) withdraw(sandbox, enquiry)
    if (enquiry.ownerId !== id) continue
    const message = 'The owner has left ZUVO.'
    close(sandbox, enquiry, 'expired', { reason: 'owner_left', message })
    tell(sandbox, enquiry, 'renter', 'An enquiry has closed: its owner has left ZUVO')
  }
}

/** The quote stays as it is, and can still be accepted, until the owner sends another. */
export function requestChanges(sandbox: Sandbox, enquiry: StoredEnquiry, message?: string) {
  refuseClosed(enquiry)
  const quoteVersion = currentQuote(enquiry)?.version ?? refuse(409, 'ENQUIRY_CLOSED')
  if (!message) return refuse(400, 'VALIDATION_FAILED', { field: 'message' })
  enquiry.changesRequested = { message }
  note(sandbox.world, enquiry, { kind: 'changes_requested', quoteVersion, message })
  tell(sandbox, enquiry, 'owner', 'The renter asks for changes')
}

/** What the renter pays for the current quote, with ZUVO's fees and the deposit. */
export function dealFor(world: World, renter: Person, enquiry: StoredEnquiry) {
  const amountCents = currentQuote(enquiry)?.amountCents ?? refuse(409, 'ENQUIRY_CLOSED')
  return priceRental(world, renter, {
    kind: 'quoted',
    listing: listingOf(world, enquiry.listingId),
    ...quotedTime(enquiry),
    rentalCents: amountCents,
    offer: null,
    surchargeCents: enquiry.routeFrom
      ? 0
      : venueSurcharge(amountCents, {
          alcoholConfirmed: enquiry.alcoholPlanned,
          guests: enquiry.guestCount,
        }),
  })
}

/** Makes a booking of the quote, which keeps its time from others until it is paid. */
export function accept(
  sandbox: Sandbox,
  enquiry: StoredEnquiry,
  renter: Person,
  { alcohol_confirmed: alcoholConfirmed }: Body,
): StoredBooking {
  const { world } = sandbox
  refuseClosed(enquiry)
  if (enquiry.alcoholPlanned && alcoholConfirmed !== true) {
    refuse(400, 'ALCOHOL_CONFIRMATION_REQUIRED')
  }
  const deal = dealFor(world, renter, enquiry)
  const { listing, start, end } = deal
  // Somebody may have booked it elsewhere since the quote.
  readAll(world, listing)
  refuseTaken(world, listing, { start, end, spots: 1 }, replacedHoldIds(world, renter, deal))

  const booking = holdBooking(sandbox, renter, deal, enquiry.id)
  const heldUntil = Math.min(Date.parse(booking.holdExpiresAt ?? ''), start.getTime())
  booking.holdExpiresAt = new Date(heldUntil).toISOString()
  Object.assign(enquiry, { status: 'accepted', bookingId: booking.id, changesRequested: undefined })
  note(world, enquiry, {
    kind: 'accepted',
    quoteVersion: currentQuote(enquiry)?.version,
    message: booking.bookingRef,
  })
  tell(sandbox, enquiry, 'owner', 'Your quote was accepted')
  return booking
}

/** Nobody has acted in time, or the booking has moved on. */
export function advanceEnquiries(sandbox: Sandbox) {
  for (const enquiry of enquiriesOf.ifMade(sandbox.world)?.values() ?? []) {
    if (enquiry.status === 'accepted') followBooking(sandbox, enquiry)
    else if (isOpen(enquiry)) closeWhenOver(sandbox, enquiry)
  }
}

function closeWhenOver(sandbox: Sandbox, enquiry: StoredEnquiry) {
  const now = sandbox.world.now()
  const quote = currentQuote(enquiry)
  if (!quote) {
    if (now < enquiry.createdAt + ENQUIRY_RESPONSE_SLA_MS) return
    close(sandbox, enquiry, 'expired', {
      reason: 'no_reply',
      message: `No quote in ${ENQUIRY_RESPONSE_SLA_MS / HOUR_MS} hours.`,
    })
    return tell(sandbox, enquiry, 'renter', 'No quote has come')
  }
  const endsAt = Date.parse(quote.expiresAt)
  if (now >= endsAt) {
    close(sandbox, enquiry, 'expired', { reason: 'quote_expired', message: 'The quote ran out.' })
    return tell(sandbox, enquiry, 'both', 'The quote has run out')
  }
  if (now >= endsAt - QUOTE_EXPIRY_REMINDER_MS && !enquiry.isReminded) {
    enquiry.isReminded = true
    tell(sandbox, enquiry, 'renter', 'Your quote runs out soon')
  }
}

function followBooking(sandbox: Sandbox, enquiry: StoredEnquiry) {
  const status = sandbox.world.bookings.get(enquiry.bookingId ?? '')?.status
  if (status === 'pending_payment') return
  if (status === 'payment_failed') {
    const message = 'The booking wasn’t paid in time.'
    close(sandbox, enquiry, 'expired', { reason: 'payment_failed', message })
    return tell(sandbox, enquiry, 'both', 'The quote has run out unpaid')
  }
  if (status?.startsWith('cancelled')) {
    const message = 'The booking was cancelled.'
    close(sandbox, enquiry, 'expired', { reason: 'booking_cancelled', message })
  } else {
    enquiry.status = 'booked'
    note(sandbox.world, enquiry, { kind: 'booked' })
  }
  // The booking has sent its own notifications.
  tell(sandbox, enquiry, null)
}
