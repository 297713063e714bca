import type { League } from '@/core/api/records/league'
import { DAY_MS, eatDateOf } from '@/rules'

import { newId } from '../ids'
import { answerPrompt } from '../payments/payers'
import { personId, type Role } from '../people/seed'
import type { createSandbox } from '../sandbox'
import { teamId } from '../teams/seed'
import { addTeam, teamWith } from '../teams/teams'
import { appWith } from '../testClient'
import type { PromptAnswer } from '../world'

/** Teams that play five-a-side, by their captains. */
export const CAPTAINS = {
  rovers: 'captain',
  eagles: 'rival',
  wolves: 'renter',
  owls: 'photographer',
} as const satisfies Record<string, Role>
export type TeamKey = keyof typeof CAPTAINS

/** A league that Brian has opened for tests, a week before its start, and what people do with it. */
export async function leagueIn(sandbox: ReturnType<typeof createSandbox>, terms: object = {}) {
  const { world } = sandbox
  world.controls.promptsWait = true
  for (const name of ['wolves', 'owls'] as const) {
    const like = teamWith(world, teamId('eagles'))!
    const captain = { ...like.members[0]!, id: newId(), personId: personId(CAPTAINS[name]) }
    addTeam(world, { ...like, id: teamId(name), name, handle: name, members: [captain] })
  }
  const appOf = (role: Role) => appWith(sandbox, world.people.get(personId(role))!)
  const midnight = (days: number) => `${eatDateOf(world.now() + days * DAY_MS)}T00:00:00+03:00`
  const wanted = {
    name: 'Nairobi 5s',
    handle: '@Nairobi_5s',
    season_name: 'Season 1',
    sport: 'football',
    format: '5-a-side',
    match_day: 3,
    match_time: '19:00',
    max_teams: 4,
    season_start: midnight(7),
    registration_deadline: midnight(6),
    ...terms,
  }
  const { id } = await appOf('owner')<League>('POST', '/leagues', wanted)
  const path = `/leagues/${id}`
  const see = (role: Role = 'owner') => appOf(role)<League>('GET', path)
  const run = (what: string, body?: object) => appOf('owner')('POST', `${path}/${what}`, body)
  const send = (team: TeamKey, what: string, body?: object) =>
    appOf(CAPTAINS[team])('POST', `${path}/${what}`, { team_id: teamId(team), ...body })

  /** Sends a prompt to somebody of the team, and gives a way to answer it later. */
  const ask = async (team: TeamKey, role: Role = CAPTAINS[team]) => {
    await appOf(role)('POST', `${path}/teams/${teamId(team)}/pay`, {})
    const prompt = world.prompts.at(-1)!
    return (answer: PromptAnswer = 'paid') => answerPrompt(world, prompt, answer)
  }
  return {
    id,
    path,
    wanted,
    appOf,
    /** As somebody sees it; left out, its organiser. */
    see,
    /** What the organiser does. */
    run,
    /** What the captain of a team does. */
    send,
    ask,
    join: async (...teams: TeamKey[]) => {
      for (const team of teams) {
        await send(team, 'register')
        const [request] = (await see()).requests
        await run(`requests/${request?.rowId}/approve`)
      }
    },
    pay: async (...teams: TeamKey[]) => {
      for (const team of teams) (await ask(team))()
    },
  }
}
