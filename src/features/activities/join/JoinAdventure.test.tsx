import type { Adventure } from '@/core/api/records/activity'

import { activityId } from '../../../../sandbox/activities/named'
import { personId } from '../../../../sandbox/people/seed'
import { openSandbox } from '../../../../sandbox/testClient'
import { openApp, screen } from '../../../../test/openApp'
import { see } from '../../../../test/person'
import { JoinAdventure } from './JoinAdventure'

const REFUSAL = 'Your family can’t pay for this one.'

test('a teen holds no place that their family doesn’t pay for', async () => {
  const sandbox = openSandbox()
  const id = activityId('sunrise-yoga')
  const { sessions } = await sandbox.appOf('teen')<Adventure>('GET', `/adventures/${id}`)
  const join = `/join?adventureId=${id}&sessionId=${sessions[0]?.id}`
  const member = sandbox.world.families.get(personId('teen'))!
  const open = () => openApp(join, { routes: { join: JoinAdventure }, sandbox, as: 'teen' })

  member.groups = ['classes']
  await open()
  await see('Say whom to call in an emergency.')
  expect(screen.queryByText(REFUSAL)).toBeNull()
  screen.unmount()

  member.groups = ['sports']
  await open()
  await see(REFUSAL)
})
