import { managersAt } from '../listings/staff'
import { sendNotice, type Push } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import { titled } from '../titled'
import type { StoredBooking } from './records'

/** Has both sides' open apps read the booking again. */
export function tellBothSides({ world, hub }: Sandbox, booking: StoredBooking) {
  const { id, renterId, ownerId } = booking
  for (const personId of new Set([renterId, ownerId, ...managersAt(world, booking)])) {
    hub.tell(personId, 'live', 'live:booking', { bookingId: id })
  }
}

/**
 * A notification about a booking, which it opens and names, unless it has a route or words of its
 * own. Hosts have many bookings, and at one place.
 */
export function notify(
  sandbox: Sandbox,
  personId: string,
  { id, listing, startDatetime }: Pick<StoredBooking, 'id' | 'listing' | 'startDatetime'>,
  message: Push,
) {
  const body = titled(listing?.title, startDatetime)
  sendNotice(sandbox, personId, { route: `/booking/${id}`, body, ...message })
}

/** Tells somebody once of each thing (`what`) that they have to do in time: mostly the renter. */
export function remindOnce(
  sandbox: Sandbox,
  booking: StoredBooking,
  what: string,
  { to = booking.renterId, ...message }: Push & { to?: string },
) {
  const { reminded } = booking.inside
  if (reminded.includes(what)) return
  reminded.push(what)
  notify(sandbox, to, booking, message)
}
