import { Hono } from 'hono'

import { acceptsJoinRequests, POLL_RESPONSES } from '@/rules'

import { bodyOf, choiceIn } from '../http'
import { personIn, withPhone } from '../people/people'
import { canSignIn } from '../people/seed'
import { addPerson } from '../people/signUp'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { answerInvite, answerRequest, askToJoin } from './joining'
import { answerPoll } from './polls'
import type { StoredMember } from './records'
import { allTeams, memberIn, requestOf, teamWith } from './teams'

/** What others do about a team, on the sandbox's page. */
export const teamPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const teamFrom = (id: string) => teamWith(world, id) ?? refuse(404, 'TEAM_NOT_FOUND')

  /** Whoever was asked in by phone may have to open an account first. */
  const invitedBehind = ({ personId, phone = '', name }: StoredMember) =>
    world.people.get(personId ?? '') ??
    withPhone(world, phone) ??
    addPerson(world, {
      phone,
      email: null,
      password: null,
      google: null,
      fullName: /\d/.test(name) ? 'Somebody New' : name,
      phoneVerified: true,
      emailVerified: false,
    })

  return (
    new Hono()
      .post('/sandbox/teams/invites/:memberId', (c) => {
        const id = c.req.param('memberId')
        const member = allTeams(world)
          .flatMap(({ members }) => members)
          .find((one) => one.id === id)
        if (!member) return refuse(404, 'INVITE_NOT_FOUND')
        answerInvite(sandbox, invitedBehind(member), id, true)
        return c.body(null, 204)
      })
      .post('/sandbox/teams/:id/ask', (c) => {
        const team = teamFrom(c.req.param('id'))
        if (!acceptsJoinRequests(team.visibility)) refuse(404, 'TEAM_NOT_FOUND')
        const somebody = [...world.people.values()].find(
          (person) =>
            !canSignIn(person.id) &&
            !memberIn(team, person) &&
            !requestOf(world, team, person) &&
            !team.turnedDown.has(person.id) &&
            !team.former.get(person.id)?.isTakenOut,
        )
        if (!somebody) return refuse(409, 'VALIDATION_FAILED')
        askToJoin(sandbox, somebody, team.id, 'I’m free on weekends, and I bring my own boots.')
        return c.body(null, 204)
      })
      /** {"isWelcome": true} */
      .post('/sandbox/teams/:id/requests/:requestId', async (c) => {
        const { id, requestId } = c.req.param()
        const isWelcome = choiceIn(await bodyOf(c), 'isWelcome', [true, false])
        answerRequest(sandbox, teamFrom(id), requestId, isWelcome)
        return c.body(null, 204)
      })
      /** {"person": "0712345678", "response": "available"} */
      .post('/sandbox/teams/:id/polls/:pollId', async (c) => {
        const { id, pollId } = c.req.param()
        const body = await bodyOf(c)
        const response = choiceIn(body, 'response', POLL_RESPONSES)
        answerPoll(sandbox, personIn(world, body), teamFrom(id), { pollId, response })
        return c.body(null, 204)
      })
  )
}
