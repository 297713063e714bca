import { Hono } from 'hono'
import { html } from 'hono/html'

import {
  ADVENTURE_CHECK_IN_FROM_MS,
  ADVENTURE_RELEASE_AFTER_MS,
  formatKes,
  minimumDueAt,
} from '@/rules'

import { bodyOf, textIn } from '../http'
import { sendNotice } from '../notifications/push'
import { calls, type Html } from '../page/layout'
import { canSignIn } from '../people/seed'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import type { StoredActivity, StoredDate } from './records'
import { activityWith, dateWith, holdsSeats, seatsOn, ticketsOn } from './seats'
import { activitiesOf } from './store'
import { tellTicket } from './tickets'

/* What can be brought about for activities on the sandbox's page. */

const MOST_SHOWN = 12

const JUMPS = {
  minimum: {
    text: 'Enough people?',
    at: ({ startAt }: StoredDate, activity: StoredActivity) => minimumDueAt(activity, startAt),
  },
  checkin: {
    text: 'Doors open',
    at: ({ startAt }: StoredDate) => startAt - ADVENTURE_CHECK_IN_FROM_MS,
  },
  start: { text: 'Starts now', at: ({ startAt }: StoredDate) => startAt },
  end: { text: 'It’s over', at: ({ endAt }: StoredDate) => endAt },
  payout: {
    text: 'Pay out now',
    at: ({ endAt }: StoredDate) => endAt + ADVENTURE_RELEASE_AFTER_MS,
  },
} as const

/** Shifts a date in time instead of the clock, so that it is now the moment named. */
function jump(sandbox: Sandbox, date: StoredDate, to: unknown) {
  const { world } = sandbox
  const moment = Object.entries(JUMPS).find(([name]) => name === to)?.[1]
  if (!moment) return refuse(400, 'VALIDATION_FAILED', { field: 'to' })
  const ms = world.now() - moment.at(date, activityWith(world, date.activityId))
  date.startAt += ms
  date.endAt += ms
  activitiesOf(world)
    .datesOf.get(date.activityId)
    ?.sort((a, b) => a.startAt - b.startAt)
  sandbox.tick()
  for (const ticket of ticketsOn(world, date)) tellTicket(sandbox, ticket)
}

/** ZUVO's word on a cause. */
function judgeCause(sandbox: Sandbox, activity: StoredActivity, note: string | null) {
  const { cause } = activity
  if (cause?.review !== 'pending') return refuse(409, 'VALIDATION_FAILED')
  Object.assign(cause, { review: note === null ? 'approved' : 'rejected', note })
  if (activity.status === 'pending_review') {
    activity.status = note === null ? 'active' : 'rejected'
  }
  sendNotice(sandbox, activity.hostId, {
    title: note === null ? 'Your fundraiser is approved' : 'Your fundraiser wasn’t approved',
    body: activity.title,
    route: `/adventure/${activity.id}`,
  })
}

const causesInReview = (world: World) =>
  [...activitiesOf(world).activities.values()]
    .filter(({ cause }) => cause?.review === 'pending')
    .map(
      ({ id, title, cause }) =>
        html`<div id="cause-${id}" class="booking">
          <p>
            <b>${title}</b><br />
            <small>
              Takes contributions${cause?.goalCents ? ` · goal ${formatKes(cause.goalCents)}` : ''}
            </small>
          </p>
          <div class="choices">
            <button class="primary" ${calls(`/sandbox/activities/${id}/cause`)}>Approve</button>
            <button
              ${calls(`/sandbox/activities/${id}/cause`, {
                note: 'Tell people who will use the money, and how.',
              })}
            >
              Refuse
            </button>
          </div>
        </div>`,
    )

/** Dates that somebody who can sign in goes to, and the moments still to come. */
const datesToCome = (world: World) =>
  [...activitiesOf(world).dates.values()]
    .filter(
      (date) =>
        date.status === 'scheduled' &&
        date.releasedAt === null &&
        ticketsOn(world, date).some((one) => holdsSeats(one) && canSignIn(one.personId)),
    )
    .slice(-MOST_SHOWN)
    .map((date) => {
      const activity = activityWith(world, date.activityId)
      const { going, waitlist } = seatsOn(world, date)
      const ahead = Object.entries(JUMPS).filter(
        ([name, { at }]) =>
          at(date, activity) > world.now() &&
          (name !== 'minimum' || activity.minParticipants !== null),
      )
      return html`<div id="date-${date.id}" class="booking">
        <p>
          <b>${activity.title}</b><br />
          <small>${going} going${waitlist > 0 ? ` · ${waitlist} waiting` : ''}</small>
        </p>
        <div class="choices">
          ${ahead.map(
            ([to, { text }]) =>
              html`<button ${calls(`/sandbox/activity-dates/${date.id}/jump`, { to })}>
                ${text}
              </button>`,
          )}
        </div>
      </div>`
    })

const NONE = html`<p id="no-activities" class="note">
  Causes that need ZUVO’s yes stand here, and the dates that somebody has a ticket for.
</p>`

export function activitiesCard(world: World): Html[] {
  const all = [...causesInReview(world), ...datesToCome(world)]
  return all.length > 0 ? all : [NONE]
}

export const activityPageRoutes = (sandbox: Sandbox) =>
  new Hono()
    /** {"note": "…"} refuses a cause; without one it is approved. */
    .post('/sandbox/activities/:id/cause', async (c) => {
      const body = await bodyOf(c)
      const note = body.note === undefined ? null : textIn(body, 'note')
      judgeCause(sandbox, activityWith(sandbox.world, c.req.param('id')), note)
      return c.body(null, 204)
    })
    .post('/sandbox/activity-dates/:id/jump', async (c) => {
      jump(sandbox, dateWith(sandbox.world, c.req.param('id')), (await bodyOf(c)).to)
      return c.body(null, 204)
    })
