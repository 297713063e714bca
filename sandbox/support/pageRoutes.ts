import { Hono } from 'hono'
import { html } from 'hono/html'

import { bodyOf } from '../http'
import { sendNotice } from '../notifications/push'
import type { Html } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { answer, messageIn, requestsOf } from './requests'

/* ZUVO answers what people ask, on the sandbox's page. */

/** Those that wait for an answer first, and of them the oldest. */
export function supportCard(world: World): Html[] {
  const waits = (status: string) => Number(status === 'open')
  const requests = requestsOf(world)
    .filter(({ status }) => status !== 'resolved')
    .sort((one, other) => waits(other.status) - waits(one.status))
  if (requests.length === 0) return [html`<p id="no-requests">Nobody has asked anything.</p>`]
  return requests.map(
    ({ id, ref, personId, status, lines }) =>
      html`<form id="support-${id}" data-call="/sandbox/support/${id}/answer">
        <b>${world.people.get(personId)?.record.full_name}</b>
        <small>${ref}${status === 'open' ? '' : ' · answered'}</small>
        <p>${lines.findLast(({ by }) => by === 'person')?.body}</p>
        <label>ZUVO answers <input name="message" required data-once /></label>
        <button class="primary">Answer</button>
      </form>`,
  )
}

export const supportPageRoutes = (sandbox: Sandbox) =>
  new Hono()
    /** {"message": "It is on its way."} */
    .post('/sandbox/support/:id/answer', async (c) => {
      const { world } = sandbox
      const request =
        requestsOf(world).find(({ id }) => id === c.req.param('id')) ?? refuse(404, 'NOT_FOUND')
      const message = messageIn(await bodyOf(c))
      answer(world, request, message)
      sendNotice(sandbox, request.personId, {
        title: 'ZUVO support answered',
        body: message,
        route: `/help/ticket/${request.id}`,
      })
      return c.body(null, 204)
    })
