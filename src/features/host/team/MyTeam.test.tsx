import { Text } from 'react-native'

import { listingId } from '@sandbox/listings/place'
import { managersOf } from '@sandbox/listings/staff'
import { personId } from '@sandbox/people/seed'
import {
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { ListingsIManage } from './ListingsIManage'
import { MyTeam } from './MyTeam'

const PITCH = listingId('mpaka-five')
const TURF = listingId('rhapta-turf')
const routes = {
  'owner/team': MyTeam,
  team: ListingsIManage,
  'owner/manage/[id]': () => <Text>Hub</Text>,
}

const type = async (contact: string) =>
  fireEvent.changeText(await screen.findByLabelText('Their email'), contact)

const briansTeam = ({ world }: ReturnType<typeof createSandbox>) =>
  managersOf(world).filter(({ ownerId }) => ownerId === personId('owner'))

function sandboxWithInvite(listingIds: string[] = []) {
  const sandbox = createSandbox()
  managersOf(sandbox.world).push({
    id: 'invite',
    ownerId: personId('owner'),
    contact: { email: 'maina@example.com' },
    personId: null,
    listingIds,
  })
  return sandbox
}

test('an owner invites a manager for the places they pick, and removes them', async () => {
  const { sandbox } = await openApp('/owner/team', { routes, as: 'owner' })
  await press('Rhapta Road Turf')
  await press('Mpaka Road Five-a-side')
  expect(await button('Add manager')).toBeDisabled()
  await type(' maina@example.com ')
  await press('Add manager')
  await see('maina@example.com · invited')
  await see('Manager · Rhapta Road Turf, Mpaka Road Five-a-side')
  expect(briansTeam(sandbox)).toMatchObject([{ listingIds: [TURF, PITCH] }])

  await press('Remove maina@example.com')
  await press('Cancel')
  expect(briansTeam(sandbox)).toHaveLength(1)
  await press('Remove maina@example.com')
  // Of the list that is fetched afterwards, the answer arrives.
  loseAnswers(/owner\/team\/./)
  await press('Remove')
  expect(briansTeam(sandbox)).toHaveLength(0)
  await waitFor(() => expect(screen.queryByText(/invited$/)).not.toBeOnTheScreen())
})

test('an invitation whose answer got lost shows, and isn’t sent twice', async () => {
  const sandbox = createSandbox()
  await openApp('/owner/team', { routes, sandbox, as: 'owner' })
  await type('maina@example.com')
  await screen.findByText('Rhapta Road Turf')
  loseAnswers(/owner\/team/)
  await press('Add manager')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Add manager')
  await see('Manager · all your listings')
  expect(await screen.findByLabelText('Their email')).toHaveDisplayValue('')
  expect(briansTeam(sandbox)).toHaveLength(1)

  // Whoever invites them again by mistake is told so.
  await type('maina@example.com')
  await press('Add manager')
  await see(/already on your team/)
})

test('a manager accepts, and opens the places of the owner', async () => {
  await openApp('/team', { routes, sandbox: sandboxWithInvite([PITCH]), as: 'manager' })
  await see('Brian Otieno added you as a manager')
  await see(/^You’d run 1 of their listings: /)
  slowDown(/team\/listings/, 2000)
  await press('Accept')
  await pass(1000)
  expect(screen.queryByText(/^Nothing here yet/)).toBeNull()
  await see('BRIAN OTIENO · ACTIVE')
  expect(screen.queryByText(/added you/)).toBeNull()
  await press(/Mpaka Road Five-a-side/)
  await see('Hub')
})

test('a declined invitation is gone', async () => {
  const sandbox = sandboxWithInvite()
  await openApp('/team', { routes, sandbox, as: 'manager' })
  await see(/^You’d run all their listings: /)
  await press('Decline')
  await see(/^Nothing here yet/)
  expect(briansTeam(sandbox)).toHaveLength(0)
})
