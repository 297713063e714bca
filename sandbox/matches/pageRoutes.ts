import { Hono, type Context } from 'hono'

import { bodyOf, choiceIn, countIn, textIn } from '../http'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { captainOf, teamWith } from '../teams/teams'
import { matchWith, SIDES } from './matches'
import {
  DEEDS,
  jump,
  MOMENT_NAMES,
  othersLeft,
  playerWith,
  playToTheEnd,
  tellPlayers,
} from './others'
import { GOALS } from './playRoutes'
import type { StoredMatch } from './records'
import { report, settleDispute } from './result'

const DEED_NAMES = Object.keys(DEEDS) as (keyof typeof DEEDS)[]

/** What others do in a match, on the sandbox's page. */
export const matchPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const act =
    (run: (match: StoredMatch, body: Record<string, unknown>) => void) => async (c: Context) => {
      const match = matchWith(world, c.req.param('id') ?? '') ?? refuse(404, 'MATCH_NOT_FOUND')
      run(match, await bodyOf(c))
      tellPlayers(sandbox, match)
      return c.body(null, 204)
    }
  return (
    new Hono()
      .post(
        '/sandbox/matches/:id/jump',
        act((match, body) => jump(sandbox, match, choiceIn(body, 'to', MOMENT_NAMES))),
      )
      .post(
        '/sandbox/matches/:id/end',
        act((match) => playToTheEnd(sandbox, match)),
      )
      // {"player": "their place in the team", "does": "goal"}
      .post(
        '/sandbox/matches/:id/players',
        act((match, body) => {
          const player = playerWith(world, match, textIn(body, 'player'))
          DEEDS[choiceIn(body, 'does', DEED_NAMES)].run(world, match, player)
        }),
      )
      .post(
        '/sandbox/matches/:id/others',
        act((match, body) => {
          const does = choiceIn(body, 'does', ['check_in', 'vote'])
          for (const player of othersLeft(world, match, does)) DEEDS[does].run(world, match, player)
        }),
      )
      // {"side": "away", "home": 2, "away": 1}
      .post(
        '/sandbox/matches/:id/report',
        act((match, body) => {
          const side = choiceIn(body, 'side', SIDES)
          const team = teamWith(world, match[side]?.id ?? '')
          const captain = world.people.get((team && captainOf(team)?.personId) ?? '')
          if (!captain) return refuse(409, 'NOT_TEAM_MANAGER')
          const score = { home: countIn(body, 'home', GOALS), away: countIn(body, 'away', GOALS) }
          return report(sandbox, match, { side, score, by: captain })
        }),
      )
      .post(
        '/sandbox/matches/:id/settle',
        act((match) => settleDispute(sandbox, match)),
      )
  )
}
