import { Hono } from 'hono'
import { html } from 'hono/html'

import { bodyOf, choiceIn, textIn } from '../http'
import { calls, type Html } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { teamWith } from '../teams/teams'
import type { World } from '../world'
import { entryOf } from './entries'
import { allLeagues, leagueWith } from './leagues'
import { DEEDS, deedsIn, jump, MOMENTS, momentsOf, type DeedName, type MomentName } from './others'

const DEED_NAMES = Object.keys(DEEDS) as DeedName[]
const MOMENT_NAMES = Object.keys(MOMENTS) as MomentName[]

/** Those in which something can still happen, the newest first. */
export const leagueCard = (world: World): Html[] =>
  allLeagues(world)
    .filter(({ status }) => status === 'registration' || status === 'active')
    .reverse()
    .map(
      (league) =>
        html`<div id="league-${league.id}" class="booking">
          <b>${league.name}</b>
          <div class="choices">
            ${momentsOf(world, league).map(
              ({ name, text }) =>
                html`<button ${calls(`/sandbox/leagues/${league.id}/jump`, { to: name })}>
                  ${text}
                </button>`,
            )}
            ${deedsIn(world, league).map(
              ({ text, ...body }) =>
                html`<button ${calls(`/sandbox/leagues/${league.id}/teams`, body)}>
                  ${text}
                </button>`,
            )}
          </div>
        </div>`,
    )

/** What others do in a league, on the sandbox's page. */
export const leaguePageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  return (
    new Hono()
      .post('/sandbox/leagues/:id/jump', async (c) => {
        const to = choiceIn(await bodyOf(c), 'to', MOMENT_NAMES)
        jump(sandbox, leagueWith(world, c.req.param('id')), to)
        return c.body(null, 204)
      })
      // {"team": "its id", "does": "pay"}
      .post('/sandbox/leagues/:id/teams', async (c) => {
        const body = await bodyOf(c)
        const league = leagueWith(world, c.req.param('id'))
        const team = teamWith(world, textIn(body, 'team'))
        const entry = team && entryOf(league, team.id)
        if (!team || !entry) return refuse(409, 'NOT_REGISTERED')
        DEEDS[choiceIn(body, 'does', DEED_NAMES)](sandbox, league, team, entry)
        return c.body(null, 204)
      })
  )
}
