/*
 * Joins the calendar parts into one area of the sandbox: routes, pages, a regular task, taken
 * times and a card with an example. Times read from outside reach the booking rules through the
 * same hook that other sources of taken time use.
 */
import { Hono } from 'hono'
import { html } from 'hono/html'

import type { Area } from '../area'
import type { Html } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { allow, consentOf, consentPage } from './google'
import { outsideTimes } from './outside'
import { calendarAt, EXAMPLE_PATH } from './published'
import { readDue } from './read'
import { calendarRoutes } from './routes'

const calendarPages = ({ world }: Sandbox) =>
  new Hono()
    .get('/sandbox/google/:id', (c) => c.html(consentPage(consentOf(world, c.req.param('id')))))
    .post('/sandbox/google/:id', (c) => {
      // The POST is the consent itself; opening the page with GET only shows the question.
      allow(world, consentOf(world, c.req.param('id')))
      return c.body(null, 204)
    })
    .on('GET', ['/calendars/:id/:key', '/sandbox/calendars/:name'], (c) =>
      c.body(calendarAt(world, c.req.path) ?? refuse(404, 'NOT_FOUND'), 200, {
        'Content-Type': 'text/calendar; charset=utf-8',
      }),
    )

const example = (): Html[] => [
  html`<p id="example-calendar" class="note">
    <a href="${EXAMPLE_PATH}">This calendar</a> stands for one of another booking site. Copy its
    address, and link it to a place under “Calendar sync”.
  </p>`,
]

/** Calendars of other sites and apps, and what they read here. */
export const calendars: Area = {
  routes: [calendarRoutes],
  pages: [calendarPages],
  // Linked calendars are read again as the sandbox's time moves on, without anybody asking.
  tick: ({ world }) => readDue(world),
  // Depends on the listing alone, so it gives what was last read and fetches nothing.
  takes: (_, listing) => outsideTimes(listing),
  card: { id: 'calendars', title: 'Other calendars', content: example },
}
