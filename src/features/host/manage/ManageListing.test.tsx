import { Text } from 'react-native'

import { listingId } from '@sandbox/listings/place'
import type { Role } from '@sandbox/people/seed'
import { addManager } from '@sandbox/testClient'
import { createSandbox, loseConnection, openApp, screen } from '@test/openApp'
import { press, see } from '@test/person'

import { ManageListing } from './ManageListing'

const PITCH = listingId('mpaka-five')
const routes = { 'owner/manage/[id]': ManageListing, me: () => <Text>Profile</Text> }
const open = (sandbox = createSandbox(), as: Role = 'owner') =>
  openApp(`/owner/manage/${PITCH}`, { routes, sandbox, as })

test('a host takes a place out of sight once they are sure, and brings it back', async () => {
  const { sandbox } = await open()
  const pitch = sandbox.world.listings.get(PITCH)!
  await press('❚❚ Pause')
  await press('Cancel')
  expect(pitch.status).toBe('active')

  await press('❚❚ Pause')
  await press('Pause')
  await see('❚❚ Paused')
  await see('Hidden from Explore and search. Existing bookings still go ahead.')
  expect(pitch.status).toBe('paused')
  expect(screen.queryByText('🚀 Promote')).toBeNull()

  await press('▶ Resume')
  await see('● Live')
  expect(pitch.status).toBe('active')
})

test('a pause that doesn’t get through says so and changes nothing', async () => {
  await open()
  await press('❚❚ Pause')
  loseConnection()
  await press('Pause')
  await see('Couldn’t update')
  await see('● Live')
})

test('a manager runs the place, but is shown no way to its owner’s money', async () => {
  const sandbox = createSandbox()
  addManager(sandbox.world)
  await open(sandbox, 'manager')
  await see('📷 Photos')
  await see('❚❚ Pause')
  for (const hidden of ['👷 Attendants', '🏷️ Offers', '📊 Insights', '🚀 Promote']) {
    expect(screen.queryByText(hidden)).toBeNull()
  }
})

test('somebody else’s place can’t be managed', async () => {
  await open(createSandbox(), 'renter')
  await press('Try again')
  expect(screen.queryByText('❚❚ Pause')).toBeNull()
})
