import { Hono, type Context } from 'hono'

import { bodyOf, countIn, textIn } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { appoint, cancelMatch, endMatch, kickOff, scanIn, tickOff } from './day'
import { logEvent, takeBack } from './log'
import { report, vote } from './result'
import { leadsSide, matchFor, playerIn, runFor } from './rights'

export const GOALS = [0, 99] as const

/** What players and captains do on match day, from check-in to the vote. */
export const playRoutes = (sandbox: Sandbox) => {
  const { world, caller } = sandbox
  const idIn = (c: Context) => c.req.param('id') ?? ''
  const run = (c: Context) => runFor(world, caller(c), idIn(c))
  const lead = (c: Context) => {
    const { match, side } = run(c)
    return leadsSide(world, match, caller(c)) ? { match, side } : refuse(403, 'NOT_TEAM_MANAGER')
  }
  const done = (c: Context) => c.body(null, 204)

  return new Hono()
    .get('/matches/:id/qr-secret', (c) => c.json({ secret: run(c).match.secret }))
    .post('/matches/:id/checkin', async (c) => {
      const { match } = matchFor(world, caller(c), idIn(c))
      scanIn(world, match, caller(c), textIn(await bodyOf(c), 'qr'))
      return done(c)
    })
    .post('/matches/:id/checkin/:memberId', (c) => {
      const { match, side } = run(c)
      tickOff(world, match, side, c.req.param('memberId'))
      return done(c)
    })
    .post('/matches/:id/kick-off', (c) => {
      kickOff(sandbox, run(c).match)
      return done(c)
    })
    .post('/matches/:id/end', (c) => {
      endMatch(world, run(c).match)
      return done(c)
    })
    .post('/matches/:id/cancel', (c) => {
      const { match, side } = run(c)
      cancelMatch(sandbox, match, side, caller(c))
      return done(c)
    })
    .post('/matches/:id/stand-in', async (c) => {
      const { match, side } = lead(c)
      appoint(world, match, side, textIn(await bodyOf(c), 'member_id'))
      return done(c)
    })
    .delete('/matches/:id/stand-in', (c) => {
      const { match, side } = lead(c)
      match.standIns[side] = null
      return done(c)
    })
    .post('/matches/:id/events', async (c) => {
      const { match } = run(c)
      return c.json({ id: logEvent(world, match, await bodyOf(c)).id }, 201)
    })
    .delete('/matches/:id/events/:eventId', (c) => {
      takeBack(world, run(c).match, c.req.param('eventId'))
      return done(c)
    })
    .post('/matches/:id/result', async (c) => {
      const { match, side } = run(c)
      const body = await bodyOf(c)
      const score = { home: countIn(body, 'home', GOALS), away: countIn(body, 'away', GOALS) }
      report(sandbox, match, { side, score, by: caller(c) })
      return done(c)
    })
    .post('/matches/:id/mvp-vote', async (c) => {
      const { match, side } = matchFor(world, caller(c), idIn(c))
      const voter = (side && playerIn(world, match, side, caller(c))) ?? null
      vote(world, match, voter, textIn(await bodyOf(c), 'member_id'))
      return done(c)
    })
}
