import { teamId } from '@sandbox/teams/seed'
import { teamWith } from '@sandbox/teams/teams'
import { createSandbox, openApp } from '@test/openApp'
import { see, standIn } from '@test/person'

import { TeamLink } from './TeamLink'

const routes = { 't/[handle]': TeamLink, 'team/[id]': standIn('Its page') }

test.each([
  ['newcomer', 'mpaka_rovers', 'Its page'],
  ['newcomer', 'rovers_once', 'Its page'],
  ['owner', 'mpaka_rovers', 'Team not found.'],
  ['owner', 'kevo_m', 'Team not found.'],
] as const)('%s follows a link to @%s: %s', async (as, handle, seen) => {
  const sandbox = createSandbox()
  // Daniel is invited to this team; others don't find it.
  Object.assign(teamWith(sandbox.world, teamId('rovers'))!, {
    visibility: 'private',
    formerHandles: ['rovers_once'],
  })
  await openApp(`/t/${handle}`, { routes, as, sandbox })
  await see(seen)
})
