import { Hono } from 'hono'

import { appLinkPage } from '../page/appLinkPage'
import type { Sandbox } from '../sandbox'
import { inviterWith } from './credit'

/** Where a friend's invite leads without the app. */
export const invitePages = ({ world }: Sandbox) =>
  new Hono().get('/invite/:code', (c) => {
    const code = c.req.param('code')
    const [first] = (inviterWith(world, code)?.record.full_name ?? '').split(' ')
    return c.html(
      appLinkPage({
        title: first ? `${first} invited you to ZUVO` : 'Join ZUVO',
        note: 'Pitches, gyms, cars, stays and services: your first booking costs you less.',
        path: `invite/${encodeURIComponent(code)}`,
      }),
    )
  })
