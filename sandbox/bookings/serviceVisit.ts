import type { ServiceVisit } from '@/core/api/records/booking'
import { SERVICE_DELIVERY_NOTE_MAX } from '@/rules'

import { isoOrNull, textIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { balanceOf } from './balance'
import { notify, tellBothSides } from './news'
import { isOver, isUnpaid } from './outcome'
import type { StoredBooking } from './records'
import { deliveryDueAt, payoutAt, releaseFunds } from './release'

const serviceOf = ({ inside }: StoredBooking) => inside.service ?? refuse(404, 'SERVICE_NOT_FOUND')

/** An appointment, as both of its sides see it. */
export function serviceVisit(world: World, booking: StoredBooking, reader: Person): ServiceVisit {
  const { customerAt, deliveryDays, delivery } = serviceOf(booking)
  const listing = world.listings.get(booking.listingId)
  const isPaid = !isUnpaid(booking)
  // Where somebody lives is nobody's business any more once the visit is off.
  const isPrivate =
    customerAt && booking.renterId !== reader.id && booking.status.startsWith('cancelled')
  const where = customerAt ?? {
    address: listing?.addressText ?? '',
    lat: listing?.latitude ?? 0,
    lng: listing?.longitude ?? 0,
  }
  return {
    atHome: booking.serviceAtHome ?? false,
    service: booking.serviceName ?? '',
    where: isPaid && !isPrivate ? where : null,
    balance: isPaid ? balanceOf(world, booking, reader) : null,
    delivery: deliveryDays
      ? {
          days: deliveryDays,
          dueAt: isoOrNull(deliveryDueAt(booking)),
          deliveredAt: isoOrNull(delivery?.at),
          link: delivery?.link ?? null,
          note: delivery?.note ?? null,
          releaseAt: booking.fundsReleaseAt,
        }
      : null,
  }
}

/** The provider hands over the pictures or whatever it is. They are paid some days later. */
export function deliver(sandbox: Sandbox, booking: StoredBooking, body: Body) {
  const service = serviceOf(booking)
  if (!service.deliveryDays) refuse(400, 'NO_DELIVERY_FOR_THIS_BOOKING')
  // Who was paid without any check-in may still owe the work.
  const isDone = service.delivery && booking.fundsReleasedAt
  if (!isOver(booking) || isDone) refuse(409, 'NOT_DELIVERABLE')
  const link = textIn(body, 'link').trim()
  if (!/^https:\/\/\S+$/i.test(link)) refuse(400, 'INVALID_DELIVERY_LINK')

  const at = sandbox.world.now()
  const note =
    String(body.note ?? '')
      .trim()
      .slice(0, SERVICE_DELIVERY_NOTE_MAX) || null
  service.delivery = { at, link, note }
  booking.fundsReleaseAt = payoutAt(sandbox.world, booking)
  tellBothSides(sandbox, booking)
  notify(sandbox, booking.renterId, booking, {
    title: 'Your delivery is here',
  })
}

/** The customer has all of it: nobody has to wait for the money any more. */
export function confirmDelivery(sandbox: Sandbox, booking: StoredBooking) {
  if (!serviceOf(booking).delivery) refuse(409, 'NOT_DELIVERED')
  if (booking.status !== 'completed') refuse(409, 'NOT_DELIVERABLE')
  if (!booking.fundsReleasedAt) releaseFunds(sandbox, booking)
}
