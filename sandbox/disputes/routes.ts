import { Hono, type Context } from 'hono'

import { EVIDENCE_MAX_PER_BATCH, EVIDENCE_MAX_PER_MESSAGE, EVIDENCE_STAGES } from '@/rules'

import { notify, tellBothSides } from '../bookings/news'
import { bookingFor } from '../bookings/read'
import { bodyOf, choiceIn } from '../http'
import { newId } from '../ids'
import { may } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person } from '../world'
import { decide } from './decide'
import { bookingOf, disputeAbout, disputesOf, forApp, type StoredDispute } from './disputes'
import { addPhotos, photosOf, roleIn } from './photos'
import { report } from './report'

const PRIORITIES = ['critical', 'high', 'medium', 'low']

export const disputeRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const booked = (c: Context, right: 'read' | 'act') =>
    bookingFor(world, caller(c), c.req.param('id') ?? '', right)

  const isStaff = ({ record }: Person) => record.is_admin === true
  const isParty = (person: Person, dispute: StoredDispute) =>
    may(world, person, 'act', bookingOf(world, dispute))
  /** For both sides and for ZUVO's own people. */
  const asked = (c: Context): StoredDispute => {
    const dispute = disputesOf(world).get(c.req.param('id') ?? '')
    const person = caller(c)
    const mayRead = dispute && (isStaff(person) || isParty(person, dispute))
    return mayRead ? dispute : refuse(404, 'NOT_FOUND')
  }

  return new Hono()
    .get('/bookings/:id/photos', (c) => c.json(photosOf(world, booked(c, 'read'))))
    .post('/bookings/:id/photos', async (c) => {
      const booking = booked(c, 'read')
      const body = await bodyOf(c)
      const { public_ids, caption } = body
      addPhotos(world, booking, caller(c), {
        publicIds: public_ids,
        most: EVIDENCE_MAX_PER_BATCH,
        stage: choiceIn(body, 'stage', EVIDENCE_STAGES),
        caption: typeof caption === 'string' && caption.trim() ? caption.trim() : undefined,
      })
      tellBothSides(sandbox, booking)
      return c.body(null, 204)
    })
    .get('/bookings/:id/dispute', (c) => {
      const dispute = disputeAbout(world, booked(c, 'read'))
      return dispute ? c.json(forApp(world, dispute)) : refuse(404, 'NOT_FOUND')
    })
    .post('/bookings/:id/dispute', async (c) => {
      const dispute = report(sandbox, booked(c, 'act'), caller(c), await bodyOf(c))
      return c.json(forApp(world, dispute), 201)
    })

    .get('/disputes/:id', (c) => c.json(forApp(world, asked(c))))
    .post('/disputes/:id/messages', async (c) => {
      const dispute = asked(c)
      if (dispute.status === 'resolved') refuse(409, 'DISPUTE_CLOSED')
      const [person, booking] = [caller(c), bookingOf(world, dispute)]
      const { body, photo_public_ids } = await bodyOf(c)
      const text = typeof body === 'string' ? body.trim() : ''
      const photos = addPhotos(world, booking, person, {
        publicIds: photo_public_ids,
        most: EVIDENCE_MAX_PER_MESSAGE,
        stage: 'dispute',
      })
      if (text === '' && photos.length === 0) refuse(400, 'VALIDATION_FAILED', { field: 'body' })
      const role = roleIn(world, person, booking)
      dispute.messages.push({
        id: newId(),
        role,
        authorId: person.id,
        photos,
        body: text || '📷 Photo',
        createdAt: new Date(world.now()).toISOString(),
      })
      if (role === 'ops' && dispute.status === 'submitted') dispute.status = 'under_review'
      tellBothSides(sandbox, booking)
      for (const id of [booking.renterId, booking.ownerId].filter((id) => id !== person.id)) {
        notify(sandbox, id, booking, {
          title: `New message about ${dispute.disputeRef}`,
          body: text || '📷 Photo',
          route: `/dispute/${dispute.id}`,
        })
      }
      return c.body(null, 204)
    })

    .get('/admin/disputes', (c) => {
      if (!isStaff(caller(c))) refuse(403, 'FORBIDDEN')
      const open = [...disputesOf(world).values()]
        .filter(({ status }) => status !== 'resolved')
        .map((dispute) => forApp(world, dispute))
      const urgency = ({ priority }: { priority: string }) => PRIORITIES.indexOf(priority)
      return c.json(open.sort((a, b) => urgency(a) - urgency(b)))
    })
    .patch('/admin/disputes/:id/decision', async (c) => {
      if (!isStaff(caller(c))) refuse(403, 'FORBIDDEN')
      const dispute = asked(c)
      if (isParty(caller(c), dispute)) refuse(403, 'CANNOT_DECIDE_OWN_DISPUTE')
      decide(sandbox, dispute, await bodyOf(c))
      return c.body(null, 204)
    })
}
