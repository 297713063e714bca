import { Hono, type Context } from 'hono'

import { bodyOf, textIn, type Body } from '../http'
import { AS_PICTURE, isFrame } from '../listings/pictures/paths'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { checkIn } from './checkIn'
import { findActivities } from './find'
import { hostedActivities, hostedDate, hostedEvents } from './hostView'
import { join } from './join'
import { cancelDate } from './life'
import { drawActivity } from './pictures'
import { activityWith, dateWith } from './seats'
import { activitiesOf } from './store'
import { ticketOf } from './ticketView'
import { detailOf } from './view'

const text = (body: Body, field: string) => (body[field] === undefined ? '' : String(body[field]))
const optional = (body: Body, field: string) =>
  body[field] === undefined ? null : textIn(body, field)

/** Finding activities, going to them, and running them. */
export const activityRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const dateHostedFrom = (c: Context) => {
    const date = dateWith(world, c.req.param('id') ?? '')
    const { hostId } = activityWith(world, date.activityId)
    return hostId === caller(c).id ? date : refuse(403, 'OWNER_ONLY')
  }

  return (
    new Hono()
      .get('/adventures', (c) => {
        caller(c)
        return c.json(findActivities(world, c.req.query()))
      })
      .get('/media/activities/:id/:index/:file', (c) => {
        const activity = activityWith(world, c.req.param('id'))
        const index = Number(c.req.param('index'))
        const frame = c.req.param('file').replace(/\.svg$/, '')
        if (!Number.isInteger(index) || index < 0 || !isFrame(frame))
          return refuse(404, 'NOT_FOUND')
        return c.body(drawActivity(activity, index, frame), 200, AS_PICTURE)
      })
      .get('/adventures/hosting', (c) => {
        const { id } = caller(c)
        const own = [...activitiesOf(world).activities.values()].filter((one) => one.hostId === id)
        return c.json(
          c.req.query('kind') === 'event' ? hostedEvents(world, own) : hostedActivities(world, own),
        )
      })

      // One date
      .post('/adventures/sessions/:id/join', async (c) => {
        const person = caller(c)
        const body = await bodyOf(c)
        const ticket = join(sandbox, person, c.req.param('id'), {
          spots: Number(body.spots),
          tierId: optional(body, 'tier_id'),
          waitlist: body.waitlist === true,
          companyId: optional(body, 'company_id'),
          usePass: body.use_pass === true,
          emergencyName: text(body, 'emergency_name'),
          emergencyPhone: text(body, 'emergency_phone'),
          acceptsRisk: body.accept_waiver === true,
        })
        return c.json(ticketOf(world, ticket), 201)
      })
      .get('/adventures/sessions/:id', (c) => c.json(hostedDate(world, dateHostedFrom(c))))
      .post('/adventures/sessions/:id/checkin', async (c) => {
        const body = await bodyOf(c)
        return c.json(checkIn(sandbox, dateHostedFrom(c), body))
      })
      .post('/adventures/sessions/:id/cancel', async (c) => {
        const reason = text(await bodyOf(c), 'reason').trim()
        const date = dateHostedFrom(c)
        if (date.status === 'cancelled' || date.startAt <= world.now()) {
          refuse(409, 'SESSION_NOT_CANCELLABLE')
        }
        cancelDate(sandbox, date, reason || null)
        date.calledOffAt = world.now()
        return c.body(null, 204)
      })

      .get('/adventures/:id', (c) => {
        const viewer = caller(c)
        const activity = activityWith(world, c.req.param('id'))
        return c.json(detailOf(world, activity, viewer, c.req.query('session')))
      })
  )
}
