import { Hono } from 'hono'

import { appLinkPage } from '../page/appLinkPage'
import type { Sandbox } from '../sandbox'
import { teamCalled } from './teams'

/** Where a link to a team leads without the app. Nobody learns here of a private one. */
export const teamLinkRoutes = ({ world }: Sandbox) =>
  new Hono().get('/t/:handle', (c) => {
    const handle = c.req.param('handle').toLowerCase()
    const team = teamCalled(world, handle)
    return c.html(
      appLinkPage({
        title: team && team.visibility !== 'private' ? team.name : 'A team on ZUVO',
        note: 'Who plays, what is next, and how they have done: it is all in the app.',
        path: `t/${encodeURIComponent(handle)}`,
      }),
    )
  })
