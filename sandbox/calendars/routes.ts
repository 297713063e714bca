import { Hono, type Context } from 'hono'

import type { CalendarLinks, GoogleCalendarState } from '@/core/api/records/calendar'

import { bodyOf, isoOrNull, textIn } from '../http'
import type { ReadCalendar, StoredListing } from '../listings/records'
import { listingFor } from '../listings/rights'
import { capacityOf } from '../listings/taken'
import type { Sandbox } from '../sandbox'
import { askGoogle } from './google'
import { pathOf } from './published'
import { link, read, readAll } from './read'

const asLinked = ({ id, label, error, readAt, busy }: ReadCalendar) => ({
  id,
  label,
  error,
  syncedAt: isoOrNull(readAt),
  events: busy.length,
})

/** The other calendars of a place, and where they read its own. */
export function calendarRoutes({ world, caller }: Sandbox) {
  const runBy = (c: Context) => listingFor(world, caller(c), c.req.param('id') ?? '', 'run')
  const links = (c: Context, listing: StoredListing) =>
    c.json({
      calendars: listing.inside.calendars.map(asLinked),
      shared: capacityOf(listing) > 1,
      exportUrl: new URL(pathOf(listing), c.req.url).href,
    } satisfies CalendarLinks)

  return new Hono()
    .get('/listings/:id/calendars', (c) => links(c, runBy(c)))
    .post('/listings/:id/calendars', async (c) => {
      const listing = runBy(c)
      const body = await bodyOf(c)
      link(world, listing, { label: textIn(body, 'label'), url: textIn(body, 'url') })
      return links(c, listing)
    })
    .post('/listings/:id/calendars/sync', (c) => {
      const listing = runBy(c)
      readAll(world, listing)
      return links(c, listing)
    })
    .delete('/listings/:id/calendars/:calendar', (c) => {
      const listing = runBy(c)
      const { inside } = listing
      inside.calendars = inside.calendars.filter(({ id }) => id !== c.req.param('calendar'))
      return links(c, listing)
    })

    .get('/listings/:id/google-calendar', (c) => {
      const { google } = runBy(c).inside
      return c.json({
        available: true,
        connected: google && {
          email: google.email,
          busy: google.busy.length,
          syncedAt: isoOrNull(google.readAt),
          error: google.error,
        },
      } satisfies GoogleCalendarState)
    })
    .post('/listings/:id/google-calendar/connect', (c) =>
      c.json({ url: new URL(askGoogle(world, caller(c), runBy(c)), c.req.url).href }),
    )
    .post('/listings/:id/google-calendar/sync', (c) => {
      const listing = runBy(c)
      const { google } = listing.inside
      if (google) listing.inside.google = read(world, listing, google)
      return c.body(null, 204)
    })
    .delete('/listings/:id/google-calendar', (c) => {
      runBy(c).inside.google = null
      return c.body(null, 204)
    })
}
