/*
 * Checks renters in over HTTP: by the code they show, by the code at the door, or by where their
 * phone is. The handlers read the request and look up who is calling; checkIn and doorCheckIn
 * decide, refuse and change the booking.
 */
import { Hono } from 'hono'

import type { BookingScan } from '@/core/api/records/booking'

import { bodyOf, textIn, type Body } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { checkInByLocation, qrKey, scanQr, visitOf, type Fix } from './checkIn'
import { checkInAtDoor } from './doorCheckIn'
import { rentedBy } from './read'

/**
 * Without a location the caller decides: scanQr then skips the distance, while the other two ways
 * refuse.
 */
export function fixIn({ location }: Body): Fix | undefined {
  if (location === undefined) return undefined
  // Object() turns null into an empty object, so a null location ends in the 400 below instead of
  // throwing.
  const { lat, lng, accuracy_m } = Object(location) as Record<string, unknown>
  if (typeof lat !== 'number' || typeof lng !== 'number') {
    return refuse(400, 'VALIDATION_FAILED', { field: 'location' })
  }
  return { lat, lng, ...(typeof accuracy_m === 'number' && { accuracy_m }) }
}

/** Getting in: the code that renters show, who scans it, and the way without it. */
export const checkInRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .get('/qr/booking/:id', (c) => c.json(qrKey(rentedBy(world, caller(c), c.req.param('id')))))
    .post('/qr/scan', async (c) => {
      const owner = caller(c)
      const body = await bodyOf(c)
      const booking = scanQr(sandbox, owner, textIn(body, 'qr_data'), fixIn(body))
      // What is null becomes undefined here, and JSON then leaves the key out.
      return c.json({
        renter_name: world.people.get(booking.renterId)?.record.full_name ?? undefined,
        booking_ref: booking.bookingRef,
        visit: visitOf(booking) ?? undefined,
      } satisfies BookingScan)
    })
    .post('/checkin/listing-qr', async (c) => {
      const body = await bodyOf(c)
      return c.json(checkInAtDoor(sandbox, caller(c), textIn(body, 'qr_data'), fixIn(body)))
    })
    .post('/checkin/:id/gps', async (c) => {
      const booking = rentedBy(world, caller(c), c.req.param('id'))
      // The location is read before the call, so a missing one is refused ahead of any obstacle.
      checkInByLocation(
        sandbox,
        booking,
        fixIn(await bodyOf(c)) ?? refuse(400, 'LOCATION_REQUIRED'),
      )
      return c.body(null, 204)
    })
}
