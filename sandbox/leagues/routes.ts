import { Hono, type Context } from 'hono'

import { LEAGUE_MESSAGE_MAX, normalizeTeamHandle } from '@/rules'

import { bodyOf, textIn, type Body } from '../http'
import { payByMpesa } from '../payments/bill'
import { phoneToAsk } from '../payments/phone'
import { adultCaller } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { teamFor } from '../teams/rights'
import { teamCalled, teamWith } from '../teams/teams'
import { createLeague } from './create'
import { answerInvite, answerRequest, askToEnter, invite, remove, withdraw } from './enter'
import { entryOf, requestsTo } from './entries'
import { feeBill } from './fees'
import { allLeagues, isTheirs, leagueWith } from './leagues'
import { callOff, start } from './season'
import { leaguesToFind, summaryOf, viewLeague } from './view'

function messageIn({ message }: Body) {
  const text = typeof message === 'string' ? message.trim() : ''
  if (text.length > LEAGUE_MESSAGE_MAX) refuse(400, 'VALIDATION_FAILED', { field: 'message' })
  return text || null
}

export const leagueRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  return new Hono()
    .get('/leagues', (c) => {
      const viewer = caller(c)
      const leagues = allLeagues(world)
      const wanted =
        c.req.query('mine') === 'true'
          ? leagues.filter((league) => isTheirs(world, league, viewer)).reverse()
          : leaguesToFind(leagues)
      return c.json(wanted.map(summaryOf))
    })
    .post('/leagues', async (c) => {
      const organiser = adultCaller(caller)(c)
      const league = createLeague(world, organiser, await bodyOf(c))
      return c.json(viewLeague(world, league, organiser), 201)
    })
    .get('/leagues/:id', (c) => {
      const viewer = caller(c)
      return c.json(viewLeague(world, leagueWith(world, c.req.param('id')), viewer))
    })
}

/** What a captain or vice-captain does for their team. */
export const leagueTeamRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const teamIn = (c: Context, id: string) => teamFor(world, caller(c), id, 'manage')
  return new Hono()
    .post('/leagues/:id/register', async (c) => {
      const body = await bodyOf(c)
      const team = teamIn(c, textIn(body, 'team_id'))
      askToEnter(sandbox, leagueWith(world, c.req.param('id')), team, messageIn(body))
      return c.body(null, 204)
    })
    .post('/leagues/:id/withdraw', async (c) => {
      const team = teamIn(c, textIn(await bodyOf(c), 'team_id'))
      withdraw(sandbox, leagueWith(world, c.req.param('id')), { team, by: caller(c) })
      return c.body(null, 204)
    })
    .post('/leagues/:id/invites/respond', async (c) => {
      const body = await bodyOf(c)
      const team = teamIn(c, textIn(body, 'team_id'))
      answerInvite(sandbox, leagueWith(world, c.req.param('id')), team, body.accept === true)
      return c.body(null, 204)
    })
    .post('/leagues/:id/teams/:teamId/pay', async (c) => {
      const payer = caller(c)
      const league = leagueWith(world, c.req.param('id'))
      const team = teamIn(c, c.req.param('teamId'))
      const entry = entryOf(league, team.id) ?? refuse(409, 'NOT_REGISTERED')
      const phone = phoneToAsk(payer, (await bodyOf(c)).phone)
      const bill = feeBill(sandbox, league, { entry, payer })
      const { id } = payByMpesa(sandbox, bill, payer, phone)
      return c.json({ attempt_id: id })
    })
}

/** What its organiser does. */
export const organiserRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const ownLeague = (c: Context) => {
    const league = leagueWith(world, c.req.param('id') ?? '')
    return league.organiserId === caller(c).id ? league : refuse(403, 'ORGANISER_ONLY')
  }
  return new Hono()
    .post('/leagues/:id/requests/:rowId/:answer{approve|decline}', (c) => {
      const league = ownLeague(c)
      const entry = requestsTo(league).find(({ id }) => id === c.req.param('rowId'))
      const team = entry && teamWith(world, entry.teamId)
      if (!entry || !team) return refuse(404, 'REQUEST_NOT_FOUND')
      const accepts = c.req.param('answer') === 'approve'
      answerRequest(sandbox, league, { entry, team, accepts })
      return c.body(null, 204)
    })
    .post('/leagues/:id/invites', async (c) => {
      const league = ownLeague(c)
      const handle = normalizeTeamHandle(textIn(await bodyOf(c), 'team_handle'))
      invite(sandbox, league, teamCalled(world, handle) ?? refuse(404, 'TEAM_NOT_FOUND'))
      return c.body(null, 204)
    })
    .post('/leagues/:id/teams/:teamId/remove', (c) => {
      const league = ownLeague(c)
      const entry = entryOf(league, c.req.param('teamId'))
      const team = teamWith(world, c.req.param('teamId'))
      if (entry?.status !== 'approved' || !team) return refuse(409, 'NOT_REGISTERED')
      remove(sandbox, league, entry, team)
      return c.body(null, 204)
    })
    .post('/leagues/:id/start', (c) => {
      start(sandbox, ownLeague(c))
      return c.body(null, 204)
    })
    .post('/leagues/:id/cancel', (c) => {
      callOff(sandbox, ownLeague(c))
      return c.body(null, 204)
    })
}
