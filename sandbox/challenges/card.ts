import { Hono } from 'hono'
import { html } from 'hono/html'

import type { Slot } from '@/core/api/records/challenge'
import { DAY_MS, HOUR_MS } from '@/rules'

import { bodyOf, choiceIn, iso } from '../http'
import { timeOf } from '../matches/notices'
import { calls, type Html } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { allTeams, captainOf, teamWith } from '../teams/teams'
import type { World } from '../world'
import { allChallenges, challengeWith, otherSide, statusOf } from './challenges'
import { accept, counter, decline, mayPlay, showInterest } from './moves'
import type { StoredChallenge } from './records'

const NONE = html`<p id="no-challenges" class="note">
  Challenges that wait for another team’s answer stand here.
</p>`

/** With each that is interested, the next one comes up. */
const MOST_TEAMS = 2

const whenOf = ({ start }: Slot) => timeOf({ scheduledAt: Date.parse(start) })

const pathOf = ({ id }: StoredChallenge) => `/sandbox/challenges/${id}`

function answers(world: World, challenge: StoredChallenge): Html[] {
  const path = pathOf(challenge)
  if (challenge.type === 'open') {
    return allTeams(world)
      .filter((team) => mayPlay(world, challenge, team) && !challenge.interests.has(team.id))
      .slice(0, MOST_TEAMS)
      .map(
        ({ id, name }) =>
          html`<button ${calls(path, { answer: 'interest', team_id: id })}>
            ${name} want to play
          </button>`,
      )
  }
  return [
    ...challenge.slots.map(
      (slot, index) =>
        html`<button ${calls(path, { answer: 'accept', slot_index: index })}>
          Accept ${whenOf(slot)}
        </button>`,
    ),
    html`<button ${calls(path, { answer: 'counter' })}>Suggest a day later</button>`,
    html`<button ${calls(path, { answer: 'decline' })}>Decline</button>`,
  ]
}

/** What other captains are asked, with their answers at hand. */
export function waitingChallenges(world: World): Html[] {
  const waiting = allChallenges(world)
    .filter((challenge) => ['open', 'pending'].includes(statusOf(world, challenge)))
    .map((challenge) => ({ challenge, buttons: answers(world, challenge) }))
    .filter(({ buttons }) => buttons.length > 0)
  if (waiting.length === 0) return [NONE]
  return waiting.map(({ challenge, buttons }) => {
    const { id, type, challenger, proposedBy } = challenge
    const asked = type === 'open' ? 'any team' : otherSide(challenge, proposedBy)?.name
    const asking = type === 'open' ? challenger.name : teamWith(world, proposedBy)?.name
    return html`<div id="challenge-${id}" class="booking">
      <p><b>${asking}</b> wait for ${asked}</p>
      <div class="choices">${buttons}</div>
    </div>`
  })
}

/** The captain of a team, as far as they have the app. */
function captainWith(world: World, teamId: unknown) {
  const team = teamWith(world, String(teamId))
  return world.people.get((team && captainOf(team)?.personId) ?? '') ?? refuse(404, 'NOT_FOUND')
}

const aDayLater = ({ start, end }: Slot): Slot => ({
  start: iso(Date.parse(start) + DAY_MS),
  end: iso(Date.parse(end) + DAY_MS),
})

/** {"answer": "accept", "slot_index": 0}, "counter", "decline", or "interest" of a "team_id". */
export const challengePageRoutes = (sandbox: Sandbox) =>
  new Hono().post('/sandbox/challenges/:id', async (c) => {
    const { world } = sandbox
    const challenge = challengeWith(world, c.req.param('id')) ?? refuse(404, 'NOT_FOUND')
    const body = await bodyOf(c)
    const answer = choiceIn(body, 'answer', ['accept', 'counter', 'decline', 'interest'])
    if (answer === 'interest') {
      showInterest(sandbox, { challenge, by: captainWith(world, body.team_id) }, body)
      return c.body(null, 204)
    }
    const by = captainWith(world, otherSide(challenge, challenge.proposedBy)?.id)
    if (answer === 'accept') accept(sandbox, { challenge, by }, body)
    else if (answer === 'decline') decline(sandbox, { challenge, by }, {})
    else {
      const isSoon = ({ start }: Slot) => Date.parse(start) + DAY_MS < world.now() + 2 * HOUR_MS
      const slots = challenge.slots.filter((slot) => !isSoon(slot)).map(aDayLater)
      const { locationPreference: location_preference } = challenge
      counter(sandbox, { challenge, by }, { slots, location_preference })
    }
    return c.body(null, 204)
  })
