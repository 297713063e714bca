import { Hono } from 'hono'
import { html } from 'hono/html'

import { bodyOf, choiceIn } from '../http'
import { calls, type Html } from '../page/layout'
import { canSignIn } from '../people/seed'
import { seesPerson } from '../people/sight'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { allTeams, captainOf, memberIn, teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import { apply, decide } from './answers'
import { allPickups, answerOf, isForTeam, isOpen, pickupWith, waitingIn } from './pickups'
import type { StoredPickup } from './records'

const nameOf = (world: World, personId: string) => world.people.get(personId)?.record.full_name

/** What others can do: answer the posts of people who sign in, and decide on what these ask. */
function answers(world: World, post: StoredPickup): Html[] {
  const path = `/sandbox/pickups/${post.id}`
  if (canSignIn(post.posterId)) {
    const text = isForTeam(post) ? 'Somebody asks to join' : 'A captain invites them'
    return [html`<button ${calls(path)}>${text}</button>`]
  }
  return waitingIn(world, post).flatMap(({ id, personId }) => {
    const who = nameOf(world, personId)
    return [
      html`<button ${calls(`${path}/${id}`, { isWelcome: true })}>Accept ${who}</button>`,
      html`<button ${calls(`${path}/${id}`, { isWelcome: false })}>Turn ${who} down</button>`,
    ]
  })
}

/** Open posts that somebody else can do something about, the latest first. */
export function pickupCard(world: World): Html[] {
  const waiting = allPickups(world)
    .filter(isOpen)
    .reverse()
    .map((post) => ({ post, buttons: answers(world, post) }))
    .filter(({ buttons }) => buttons.length > 0)
  if (waiting.length === 0) {
    return [html`<p id="no-pickups" class="note">Games that wait for an answer stand here.</p>`]
  }
  return waiting.map(({ post, buttons }) => {
    const who = teamWith(world, post.teamId ?? '')?.name ?? nameOf(world, post.posterId)
    return html`<div id="pickup-${post.id}" class="booking">
      <p><b>${who}</b> ${isForTeam(post) ? 'look for players' : 'looks for a team'}</p>
      <div class="choices">${buttons}</div>
    </div>`
  })
}

/** Somebody without a phone of their own who may answer, with the team that they speak for. */
function somebodyFor(world: World, post: StoredPickup) {
  const poster = world.people.get(post.posterId)
  const isFree = (person: Person | undefined): person is Person =>
    person !== undefined &&
    !canSignIn(person.id) &&
    !answerOf(post, person) &&
    (!poster || seesPerson(world, poster, person))
  if (isForTeam(post)) {
    const team = teamWith(world, post.teamId ?? '')
    return { by: [...world.people.values()].find((one) => isFree(one) && !memberIn(team, one)) }
  }
  return allTeams(world)
    .filter((team) => team.sport === post.sport && !(poster && memberIn(team, poster)))
    .map((team) => ({ by: world.people.get(captainOf(team)?.personId ?? ''), team_id: team.id }))
    .find(({ by }) => isFree(by))
}

export const pickupPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  const postWith = (id: string) => pickupWith(world, id) ?? refuse(404, 'PICKUP_NOT_FOUND')
  return (
    new Hono()
      .post('/sandbox/pickups/:id', (c) => {
        const post = postWith(c.req.param('id'))
        const { by, ...team } = somebodyFor(world, post) ?? {}
        if (!by) return refuse(409, 'VALIDATION_FAILED')
        apply(sandbox, post, by, { ...team, message: 'I’m around, and on time.' })
        return c.body(null, 204)
      })
      /** {"isWelcome": true} */
      .post('/sandbox/pickups/:id/:answerId', async (c) => {
        const { id, answerId } = c.req.param()
        const post = postWith(id)
        const isWelcome = choiceIn(await bodyOf(c), 'isWelcome', [true, false])
        const poster = world.people.get(post.posterId) ?? refuse(404, 'NOT_FOUND')
        decide(sandbox, post, poster, { answerId, isWelcome })
        return c.body(null, 204)
      })
  )
}
