import { Hono } from 'hono'
import { html } from 'hono/html'

import { bodyOf, textIn, type Body } from '../http'
import type { Html } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { tellTyping } from './live'
import { peopleIn, subjectOf } from './subjects'
import { allThreads, threadFor } from './threads'
import { sendMessage } from './write'

/* Others write in conversations, on the sandbox's page. */

/** Everybody in every conversation, the newest of which come first. Typing there shows in the app. */
export function chatCard(world: World): Html[] {
  const writers = allThreads(world)
    .sort((one, other) => other.startedAt - one.startedAt)
    .flatMap((thread) =>
      peopleIn(world, thread).map((person) => ({
        value: `${thread.id} ${person.id}`,
        name: person.record.full_name,
        title: subjectOf(world, thread)?.title(person),
      })),
    )
  return [
    html`<form
      id="write-message"
      data-call="/sandbox/chat/messages"
      data-typing="/sandbox/chat/typing"
    >
      <label>
        Who, and to whom
        <select name="writer">
          ${writers.map(
            ({ value, name, title }) => html`<option value="${value}">${name} → ${title}</option>`,
          )}
        </select>
      </label>
      <label>Writes <input name="content" required data-once /></label>
      <button class="primary">Send</button>
    </form>`,
  ]
}

export const chatPageRoutes = (sandbox: Sandbox) => {
  const { world } = sandbox
  /** {"writer": "the conversation's id and the person's"} */
  const writerIn = (body: Body) => {
    const [threadId = '', personId = ''] = textIn(body, 'writer').split(' ')
    const person = world.people.get(personId) ?? refuse(404, 'NOT_FOUND')
    const thread = threadFor(world, person, threadId) ?? refuse(404, 'THREAD_NOT_FOUND')
    return { person, thread }
  }
  return new Hono()
    .post('/sandbox/chat/messages', async (c) => {
      const body = await bodyOf(c)
      const { person, thread } = writerIn(body)
      return c.json(sendMessage(sandbox, thread, person, body), 201)
    })
    .post('/sandbox/chat/typing', async (c) => {
      const { person, thread } = writerIn(await bodyOf(c))
      tellTyping(sandbox, thread, person.id)
      return c.body(null, 204)
    })
}
