import { Hono } from 'hono'

import type { HostStats } from '@/core/api/records/figures'
import { monthStart } from '@/rules'

import { listingFor } from '../listings/rights'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { bookingsOfHost, earnedFromActivities, earnedSince } from './earnings'
import { analyticsOf } from './insights'
import { liveAt } from './occupancy'
import { insightsFor } from './personal'

const WINDOWS = [4, 8, 12]
const MONTHS = [3, 6, 12]

/** How a host's places do, and how people go out, counted from what was booked, paid and looked at. */
export const figureRoutes = ({ world, caller }: Sandbox) =>
  new Hono()
    .get('/bookings/stats', (c) => {
      const { id } = caller(c)
      const from = monthStart(world.now())
      const fromActivities = earnedFromActivities(world, id, from)
      return c.json({
        earnedThisMonth: earnedSince(bookingsOfHost(world, id), from) + fromActivities,
        earnedFromAdventures: fromActivities,
      } satisfies HostStats)
    })
    .get('/me/insights', (c) => {
      const months = Number(c.req.query('months'))
      if (!MONTHS.includes(months)) refuse(400, 'VALIDATION_FAILED', { field: 'months' })
      return c.json(insightsFor(world, caller(c), months))
    })
    .get('/owner/occupancy/live', (c) => c.json(liveAt(world, caller(c))))
    .get('/listings/:id/analytics', (c) => {
      const listing = listingFor(world, caller(c), c.req.param('id'), 'own')
      const weeks = Number(c.req.query('weeks'))
      if (!WINDOWS.includes(weeks)) refuse(400, 'VALIDATION_FAILED', { field: 'weeks' })
      return c.json(analyticsOf(world, listing, weeks))
    })
