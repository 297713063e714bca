import { html } from 'hono/html'

import { POLL_RESPONSES, type PollResponse } from '@/rules'

import { calls, type Html } from '../page/layout'
import { canSignIn } from '../people/seed'
import type { World } from '../world'
import { isPollOpen } from './polls'
import type { StoredTeam } from './records'
import { activeMembers, allTeams, nameOf, openInvites, requestOf } from './teams'

const ANSWERS: Record<PollResponse, string> = {
  available: 'can play',
  maybe: 'might play',
  unavailable: 'can’t play',
}

/** What others can answer or ask for. */
function actionsFor(world: World, team: StoredTeam) {
  const invites = openInvites(world, team).map((member) => ({
    path: `invites/${member.id}`,
    text: `${nameOf(world, member)} accepts`,
    body: {},
  }))
  const requests = [...team.requests.keys()].flatMap((personId) => {
    const person = world.people.get(personId)
    const request = person && requestOf(world, team, person)
    if (!request) return []
    const path = `${team.id}/requests/${request.id}`
    const name = person.record.full_name
    return [
      { path, text: `Take ${name} in`, body: { isWelcome: true } },
      { path, text: `Turn ${name} down`, body: { isWelcome: false } },
    ]
  })
  return [
    ...invites,
    ...requests,
    { path: `${team.id}/ask`, text: 'Somebody asks to join', body: {} },
  ]
}

const pollForms = (world: World, team: StoredTeam) =>
  team.polls
    .filter((poll) => isPollOpen(world, poll))
    .map(
      ({ id, title }) =>
        html`<details id="poll-${id}" class="more">
          <summary>${title}</summary>
          <form data-call="/sandbox/teams/${team.id}/polls/${id}">
            <label>
              Who
              <select name="person">
                ${activeMembers(team).map(
                  (member) =>
                    member.personId &&
                    html`<option value="${member.personId}">${nameOf(world, member)}</option>`,
                )}
              </select>
            </label>
            <label>
              Says
              <select name="response">
                ${POLL_RESPONSES.map(
                  (answer) => html`<option value="${answer}">${ANSWERS[answer]}</option>`,
                )}
              </select>
            </label>
            <button>Answer</button>
          </form>
        </details>`,
    )

/** Those of people who can sign in, the newest first. */
export const teamCard = (world: World): Html[] =>
  allTeams(world)
    .filter(({ members }) => members.some(({ personId }) => personId && canSignIn(personId)))
    .reverse()
    .flatMap((team) => [
      html`<div id="team-${team.id}" class="booking">
        <b>${team.name}</b>
        <div class="choices">
          ${actionsFor(world, team).map(
            ({ path, text, body }) =>
              html`<button ${calls(`/sandbox/teams/${path}`, body)}>${text}</button>`,
          )}
        </div>
      </div>`,
      ...pollForms(world, team),
    ])
