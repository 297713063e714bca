import { Hono } from 'hono'

import { bodyOf } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { teamFor } from '../teams/rights'
import { bookingsForTeam } from '../teams/view'
import { headToHead } from './figures'
import { isOf, matchesOfTeam } from './matches'
import { createMatch } from './newMatch'
import { seesMatch } from './rights'
import { matchesFor, viewMatch } from './view'

/** What a team plays: its pitches, its matches, and how it has done against another. */
export const teamMatchRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .get('/teams/:id/bookings', (c) =>
      c.json(bookingsForTeam(world, teamFor(world, caller(c), c.req.param('id'), 'belong'))),
    )
    .get('/teams/:id/matches', (c) => {
      const team = teamFor(world, caller(c), c.req.param('id'), 'belong')
      return c.json(matchesFor(world, team.id))
    })
    .post('/teams/:id/matches', async (c) => {
      const captain = caller(c)
      const team = teamFor(world, captain, c.req.param('id'), 'manage')
      const match = createMatch(sandbox, team, await bodyOf(c))
      return c.json(viewMatch(world, match, captain), 201)
    })
    .get('/teams/:id/h2h/:otherId', (c) => {
      const [viewer, { id, otherId }] = [caller(c), c.req.param()]
      // Whoever sees one of their matches may know of it, also where a team is private.
      const isKnown = matchesOfTeam(world, id).some(
        (match) => isOf(match, otherId) && seesMatch(world, viewer, match),
      )
      return isKnown
        ? c.json({ record: headToHead(world, id, otherId) })
        : refuse(404, 'TEAM_NOT_FOUND')
    })
}
