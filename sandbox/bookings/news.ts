import { managersAt } from '../listings/staff'
import { sendNotice, type Push } from '../notifications/push'
import type { Sandbox } from '../sandbox'
import type { StoredBooking } from './records'

/** Has both sides' open apps read the booking again. */
export function tellBothSides({ world, hub }: Sandbox, booking: StoredBooking) {
  const { id, renterId, ownerId } = booking
  for (const personId of new Set([renterId, ownerId, ...managersAt(world, booking)])) {
    hub.tell(personId, 'live', 'live:booking', { bookingId: id })
  }
}

/** A notification about a booking, which it opens, unless it has a route of its own. */
export function notify(
  sandbox: Sandbox,
  personId: string,
  { id }: Pick<StoredBooking, 'id'>,
  message: Push,
) {
  sendNotice(sandbox, personId, { route: `/booking/${id}`, ...message })
}

/** Tells the renter once of something that they have to do in time. */
export function remindOnce(
  sandbox: Sandbox,
  booking: StoredBooking,
  message: Pick<Push, 'title' | 'body'>,
) {
  if (booking.inside.isReminded) return
  booking.inside.isReminded = true
  notify(sandbox, booking.renterId, booking, message)
}
