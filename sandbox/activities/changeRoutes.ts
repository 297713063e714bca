import { Hono, type Context } from 'hono'

import { bodyOf, countIn, textIn } from '../http'
import { newId } from '../ids'
import { refuseContactDetails } from '../listings/reviews'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import {
  addDateTo,
  addPhoto,
  canReview,
  changeActivity,
  deletePhoto,
  makeCover,
  reviewWith,
} from './changes'
import { publish } from './publish'
import { activityWith } from './seats'
import { activitiesOf } from './store'
import { changeTiers } from './tiers'
import { detailOf } from './view'

/** What hosts publish, and change on its page; and the reviews there. */
export const activityChangeRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const hostedFrom = (c: Context) => {
    const activity = activityWith(world, c.req.param('id') ?? '')
    return activity.hostId === caller(c).id ? activity : refuse(403, 'OWNER_ONLY')
  }

  return new Hono()
    .post('/adventures', async (c) => {
      const host = caller(c)
      return c.json(detailOf(world, publish(world, host, await bodyOf(c)), host), 201)
    })
    .post('/adventures/reviews/:id/reply', async (c) => {
      const { activity, review } = reviewWith(world, c.req.param('id'))
      if (activity.hostId !== caller(c).id) refuse(403, 'OWNER_ONLY')
      if (review.hostReply) refuse(409, 'ALREADY_REPLIED')
      const text = textIn(await bodyOf(c), 'text')
      refuseContactDetails(text)
      review.hostReply = text
      return c.body(null, 204)
    })
    .post('/adventures/tickets/:id/review', async (c) => {
      const person = caller(c)
      const ticket = activitiesOf(world).tickets.get(c.req.param('id'))
      if (!ticket || ticket.personId !== person.id) return refuse(404, 'NOT_FOUND')
      const activity = activityWith(world, ticket.activityId)
      if (!canReview(world, activity, ticket)) refuse(409, 'TICKET_NOT_VALID')
      const body = await bodyOf(c)
      const comment = body.comment === undefined ? null : textIn(body, 'comment')
      refuseContactDetails(comment ?? '')
      activity.reviews.unshift({
        id: newId(),
        ticketId: ticket.id,
        personId: person.id,
        rating: countIn(body, 'rating', [1, 5]),
        comment,
        at: world.now(),
        hostReply: null,
      })
      return c.body(null, 204)
    })
    .patch('/adventures/:id', async (c) => {
      changeActivity(sandbox, hostedFrom(c), caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/adventures/:id/sessions', async (c) => {
      addDateTo(world, hostedFrom(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/adventures/:id/tiers', async (c) => {
      changeTiers(world, hostedFrom(c), caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/adventures/:id/photos', async (c) => {
      addPhoto(world, hostedFrom(c), caller(c), await bodyOf(c))
      return c.body(null, 204)
    })
    .post('/adventures/:id/photos/:photo/cover', (c) => {
      makeCover(hostedFrom(c), c.req.param('photo'))
      return c.body(null, 204)
    })
    .post('/adventures/:id/photos/:photo/delete', (c) => {
      deletePhoto(hostedFrom(c), c.req.param('photo'))
      return c.body(null, 204)
    })
}
