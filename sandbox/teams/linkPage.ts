import { Hono } from 'hono'
import { html } from 'hono/html'

import { layout, logo } from '../page/layout'
import type { Sandbox } from '../sandbox'
import { teamCalled } from './teams'

/** Where the app runs in a browser; on a phone, it has a scheme of its own. */
const APP = process.env.SANDBOX_APP_URL ? `${process.env.SANDBOX_APP_URL}/` : 'zuvo://'

/** Where a link to a team leads without the app. Nobody learns here of a private one. */
export const teamLinkRoutes = ({ world }: Sandbox) =>
  new Hono().get('/t/:handle', (c) => {
    const handle = c.req.param('handle').toLowerCase()
    const team = teamCalled(world, handle)
    const name = team && team.visibility !== 'private' ? team.name : 'A team on ZUVO'
    return c.html(
      layout({
        title: name,
        kind: 'checkout',
        content: html`<main>
          <header>${logo} <span>ZUVO</span></header>
          <h1>${name}</h1>
          <p class="note">Who plays, what is next, and how they have done: it is all in the app.</p>
          <a class="button primary" href="${APP}t/${encodeURIComponent(handle)}">Open in ZUVO</a>
        </main>`,
      }),
    )
  })
