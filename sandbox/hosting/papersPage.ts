import { Hono } from 'hono'
import { html } from 'hono/html'

import { AIRCRAFT_DOCUMENT_LABEL, SERVICE_DOCUMENT_LABEL, STAY_DOCUMENT_LABEL } from '@/rules'

import { bodyOf, textIn } from '../http'
import { sendNotice } from '../notifications/push'
import { calls, type Html } from '../page/layout'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'

const LABELS: Readonly<Record<string, string>> = {
  ...AIRCRAFT_DOCUMENT_LABEL,
  ...SERVICE_DOCUMENT_LABEL,
  ...STAY_DOCUMENT_LABEL,
}

/** The papers of places that wait for ZUVO. */
export const papersInReview = (world: World): Html[] =>
  [...world.listings.values()].flatMap(({ title, inside }) =>
    inside.papers
      .filter(({ status }) => status === 'pending')
      .map(({ id, kind, url }) => {
        const path = `/sandbox/papers/${id}`
        return html`<div id="paper-${id}" class="booking">
          <p>
            <b>${LABELS[kind]}</b><br />
            <small>${title}</small>
          </p>
          <div class="choices photos">
            <a href="/v1/${url}" target="_blank"><img src="/v1/${url}" alt="" /></a>
          </div>
          <div class="choices">
            <button class="primary" ${calls(path)}>Accept</button>
            <button ${calls(path, { note: 'It can’t be read. Take the photo in daylight.' })}>
              Refuse
            </button>
          </div>
        </div>`
      }),
  )

/** {"note": "…"} refuses a paper; without one it is accepted. */
export const paperPageRoutes = (sandbox: Sandbox) =>
  new Hono().post('/sandbox/papers/:id', async (c) => {
    const { world } = sandbox
    const listing = [...world.listings.values()].find(({ inside }) =>
      inside.papers.some(({ id }) => id === c.req.param('id')),
    )
    const paper = listing?.inside.papers.find(({ id }) => id === c.req.param('id'))
    if (!listing || !paper) return refuse(404, 'NOT_FOUND')
    const body = await bodyOf(c)
    const note = body.note === undefined ? null : textIn(body, 'note')
    Object.assign(paper, { status: note === null ? 'accepted' : 'rejected', note })
    const title = `${LABELS[paper.kind]}: ${note === null ? 'accepted' : 'not accepted'}`
    sendNotice(sandbox, listing.ownerId, { title, route: `/owner/manage/${listing.id}` })
    return c.body(null, 204)
  })
