import type { PublicProfile } from '@/core/api/records/people'
import { setFollow } from '@sandbox/people/relations'
import { personId, type Role } from '@sandbox/people/seed'
import { appWith } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { ConnectionsScreen } from './connections/ConnectionsScreen'
import { Follows } from './follows/Follows'
import { UserProfile } from './profile/UserProfile'
import { ProfileViews } from './views/ProfileViews'

const routes = {
  'u/[handle]': UserProfile,
  follows: Follows,
  connections: ConnectionsScreen,
  'profile-views': ProfileViews,
  'post/[id]': standIn('Post'),
}

const flip = (name: string, on: boolean) =>
  fireEvent(screen.getByLabelText(name), 'valueChange', on)

function start() {
  const sandbox = createSandbox()
  const appOf = (role: Role) => appWith(sandbox, sandbox.world.people.get(personId(role))!)
  const open = (address: string, as: Role) => openApp(address, { routes, sandbox, as })
  const handleOf = (role: Role) => sandbox.world.people.get(personId(role))!.record.handle!
  return { sandbox, appOf, open, handleOf }
}

test('who is blocked is gone for both, and only the one who did it can end it', async () => {
  const { appOf, open, handleOf } = start()
  const [daniel, kevin] = [handleOf('newcomer'), handleOf('latecomer')]
  await appOf('latecomer')('POST', '/wall/posts', { content: 'Court free at six' })
  await open(`/u/${kevin}`, 'newcomer')
  await see('Court free at six')
  await press('Follow')
  await press('✓ Following')
  await press('More: mute or block Kevin Mutua')
  await press('Block')
  await press('Block')
  await see(/^You blocked Kevin Mutua/)
  expect(screen.queryByText('Court free at six')).toBeNull()
  // Which doesn’t say that he never wrote any.
  await see('Posts are hidden')
  expect(screen.queryByText(/hasn’t posted/)).toBeNull()
  expect(screen.queryByLabelText('0 Posts')).toBeNull()
  // He reads what everybody reads who looks for nobody.
  const unknown = 'PROFILE_UNAVAILABLE'
  await expect(appOf('latecomer')('GET', `/wall/users/${daniel}`)).rejects.toThrow(unknown)
  await expect(appOf('latecomer')('GET', '/wall/users/nobody_here')).rejects.toThrow(unknown)

  await press('Unblock')
  await see('Court free at six')
  await press('Follow')
  const seen = await appOf('latecomer')<PublicProfile>('GET', `/wall/users/${daniel}`)
  expect(seen).toMatchObject({ name: 'Daniel Kimani', following: 1, iFollow: false })
})

test('a look at a profile is counted once with its name, or without it', async () => {
  const { sandbox, appOf, open, handleOf } = start()
  const look = (as: Role) => appOf(as)('GET', `/wall/users/${handleOf('newcomer')}`)
  for (const role of ['captain', 'captain', 'owner'] as const) await look(role)
  sandbox.world.people.get(personId('striker'))!.record.browse_privately = true
  await look('striker')
  await open('/profile-views', 'newcomer')
  await see('👤 1 person was browsing privately.')
  await see(/^@vic_barasa · /)
  expect(screen.queryByText(/Juma Hamisi|visits/)).toBeNull()
  flip('Browse privately', true)
  await see(/^You’re browsing privately/)
  expect(screen.queryByText(/^@vic_barasa/)).toBeNull()
})

test('a follower can be removed, and only from one’s own list', async () => {
  const { sandbox, open, handleOf } = start()
  const me = { kind: 'user', id: personId('newcomer') } as const
  for (const role of ['captain', 'owner'] as const) {
    setFollow(sandbox.world, personId(role), me, true)
  }
  await open(`/u/${handleOf('newcomer')}`, 'newcomer')
  await press('2 Followers')
  await press('Remove Victor Barasa from your followers')
  await see('Remove follower?')
  fireEvent.press(screen.getAllByRole('button', { name: 'Remove' }).at(-1)!)
  await waitFor(() => expect(screen.queryByText('Victor Barasa')).toBeNull())
  await see('Brian Otieno')
  screen.unmount()

  await open(`/u/${handleOf('newcomer')}`, 'striker')
  await press('1 Followers')
  await see('Brian Otieno')
  expect(screen.queryByRole('button', { name: /^Remove/ })).toBeNull()
})

test('whom somebody no longer follows stays in the list, and can be followed again', async () => {
  const { open, handleOf } = start()
  await open(`/follows?handle=${handleOf('striker')}&list=following`, 'striker')
  await press('Following Asha Wanjiru')
  await press('Unfollow')
  await press('Follow back Asha Wanjiru')
  await button('Following Asha Wanjiru')
  loseConnection()
  await press('Following Asha Wanjiru')
  await press('Unfollow')
  await see('Couldn’t update')
  await press('OK')
  await button('Following Asha Wanjiru')
})

test('a connection that couldn’t be removed stays, and can be removed after all', async () => {
  jest.useFakeTimers()
  const { sandbox, open } = start()
  await open('/connections', 'renter')
  const remove = async () => {
    await press('Remove Victor Barasa')
    await see('Remove Victor Barasa?')
    await act(async () =>
      fireEvent.press(screen.getAllByRole('button', { name: 'Remove' }).at(-1)!),
    )
  }
  await see('Victor Barasa')
  loseConnection()
  await remove()
  await see('Couldn’t remove')
  await press('OK')
  await pass(1000)
  await see('Victor Barasa')
  useSandbox(sandbox)
  await remove()
  await waitFor(() => expect(screen.queryByText('Victor Barasa')).toBeNull())
})

test('who shows up with nobody among connections finds nobody', async () => {
  const { open } = start()
  await open('/connections', 'renter')
  await see('Victor Barasa')
  flip('Show me in connections', false)
  await see('Connections are off')
  screen.unmount()
  await open('/connections', 'captain')
  await see('Juma Hamisi')
  expect(screen.queryByText('Asha Wanjiru')).toBeNull()
})
