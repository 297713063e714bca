import { Text } from 'react-native'

import type { Wishlist } from '@/core/api/records/wishlist'
import { openSandbox, PITCH } from '@sandbox/testClient'
import { fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { press, see } from '@test/person'

import { SavedPick } from './SavedPick'

test('a new list is made once, also when the answer to it gets lost, and by “Done” too', async () => {
  const sandbox = openSandbox()
  const routes = { 'saved-pick': SavedPick, saved: () => <Text>All lists</Text> }
  await openApp(`/saved-pick?kind=listing&id=${PITCH}`, { routes, sandbox, as: 'renter' })
  fireEvent.changeText(await screen.findByLabelText('New list'), 'Weekend')
  loseAnswers(/wishlists$/)
  await press('Create and save')
  await see(/connection/)
  useSandbox(sandbox)
  await press('Create and save')
  expect(await screen.findByRole('checkbox', { name: 'Weekend', checked: true })).toBeVisible()

  fireEvent.changeText(screen.getByLabelText('New list'), 'Evenings')
  await press('Done')
  await see('All lists')
  const lists = await sandbox.appOf('renter')<Wishlist[]>('GET', '/wishlists')
  expect(lists).toMatchObject([
    { name: 'Weekend', count: 1 },
    { name: 'Evenings', count: 1 },
  ])
})

test('a list that was deleted on another phone meanwhile is made anew', async () => {
  const sandbox = openSandbox()
  const asha = sandbox.appOf('renter')
  const routes = { 'saved-pick': SavedPick }
  await openApp(`/saved-pick?kind=listing&id=${PITCH}`, { routes, sandbox, as: 'renter' })
  fireEvent.changeText(await screen.findByLabelText('New list'), 'Weekend')
  loseAnswers(/wishlists$/)
  await press('Create and save')
  await see(/connection/)
  useSandbox(sandbox)
  const [made] = await asha<Wishlist[]>('GET', '/wishlists')
  await asha('DELETE', `/wishlists/${made?.id}`)
  await press('Create and save')
  expect(await screen.findByRole('checkbox', { name: 'Weekend', checked: true })).toBeVisible()
})
