import { Hono } from 'hono'

import {
  normalizeTeamHandle,
  SPORT_FORMATS,
  TEAM_AREA_MAX,
  TEAM_NAME_LENGTH,
  TEAM_SPORTS,
  TEAM_VISIBILITY,
} from '@/rules'

import { type Body, bodyOf, choiceIn, textIn, wordsIn } from '../http'
import { newId } from '../ids'
import { holderOf } from '../people/called'
import { adultCaller } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { refuseLocked } from './locks'
import { tellSquad } from './news'
import { newTeam, type Identity } from './newTeam'
import type { StoredTeam } from './records'
import { teamFor } from './rights'
import { addTeam, newMember } from './teams'
import { viewTeam } from './view'

/** The handle that is asked for, if nobody else has it. */
function handleIn(world: World, body: Body, team?: StoredTeam): string {
  const handle = normalizeTeamHandle(textIn(body, 'handle')) ?? refuse(400, 'INVALID_HANDLE')
  const holder = holderOf(world, handle)
  return !holder || holder.id === team?.id ? handle : refuse(409, 'HANDLE_TAKEN')
}

/** What a team says of itself. What isn’t sent stays as it was. */
function identityIn(world: World, body: Body, team?: StoredTeam): Identity {
  const name = team && !('name' in body) ? team.name : wordsIn(body, 'name', TEAM_NAME_LENGTH)
  const sport =
    team && !('sport' in body)
      ? team.sport
      : (TEAM_SPORTS.find((one) => one === body.sport) ?? refuse(400, 'INVALID_SPORT'))
  const format = 'format' in body ? body.format : team?.format
  return {
    name,
    handle: team && !('handle' in body) ? team.handle : handleIn(world, body, team),
    sport,
    format: SPORT_FORMATS[sport].find((one) => one === format) ?? refuse(400, 'INVALID_FORMAT'),
    homeArea: !('home_area' in body)
      ? (team?.homeArea ?? null)
      : body.home_area === null
        ? null
        : wordsIn(body, 'home_area', [1, TEAM_AREA_MAX]),
    visibility:
      team && !('visibility' in body)
        ? team.visibility
        : choiceIn(body, 'visibility', TEAM_VISIBILITY),
  }
}

/** Founding a team, and changing what it says of itself. */
export const teamFormRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const caller = adultCaller(sandbox.caller)

  return new Hono()
    .get('/teams/handle-available', (c) => {
      caller(c)
      const handle = normalizeTeamHandle(c.req.query('handle') ?? '')
      return c.json({ available: handle !== null && !holderOf(world, handle) })
    })
    .post('/teams', async (c) => {
      const founder = caller(c)
      const captain = newMember({ personId: founder.id, role: 'captain' })
      const team = newTeam({ id: newId(), ...identityIn(world, await bodyOf(c)) }, [captain])
      addTeam(world, team)
      return c.json(viewTeam(world, team, founder), 201)
    })
    .patch('/teams/:id', async (c) => {
      const manager = caller(c)
      const team = teamFor(world, manager, c.req.param('id'), 'manage')
      const next = identityIn(world, await bodyOf(c), team)
      for (const what of ['handle', 'sport', 'format'] as const) {
        if (next[what] !== team[what]) refuseLocked(world, team, what)
      }
      if (next.handle !== team.handle) {
        team.formerHandles = [...team.formerHandles, team.handle]
        team.handleChangedAt = world.now()
      }
      Object.assign(team, next)
      tellSquad(sandbox, team)
      return c.json(viewTeam(world, team, manager))
    })
}
