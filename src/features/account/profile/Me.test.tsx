import { useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import type { CurrentUser } from '@/core/api/records/user'
import { personId } from '@sandbox/people/seed'
import { createSandbox, openApp, screen, waitFor } from '@test/openApp'
import { button, press, see } from '@test/person'

import { Me } from './Me'

const Opened = () => <Text>{`Opened ${JSON.stringify(useLocalSearchParams())}`}</Text>
const routes = {
  me: Me,
  privacy: Opened,
  bookings: Opened,
  'adventure/new': Opened,
  'company/index': Opened,
}

test('who hosts an event finds its sales, and their dates in the Bookings tab', async () => {
  await openApp('/me', { routes, as: 'activityHost' })
  await button(/^Event sales & payouts/)
  expect(screen.getByText('Start something')).toBeOnTheScreen()
  expect(screen.queryByText('My listings')).toBeNull()
  await press(/^My adventures, classes & events/)
  await see('Opened {"tab":"hosting"}')
})

test('others are told that they can earn, and start with a class', async () => {
  await openApp('/me', { routes, as: 'renter' })
  await see('Earn with ZUVO')
  await see(/^You’ve completed 7 bookings/)
  expect(screen.queryByText('Hosting')).toBeNull()
  await press(/^Host an adventure/)
  await press('A class')
  await see('Opened {"kind":"class"}')
})

test('companies are found by their names, and teens have none', async () => {
  await openApp('/me', { routes, as: 'booker' })
  await press(/^Mwamba Freight, Jacaranda Studio, Wallet, people, statements/)
  await see('Opened {}')
  screen.unmount()
  await openApp('/me', { routes, as: 'approver' })
  await button(/^Mwamba Freight, Jacaranda Studio, 2 approvals waiting/)
  screen.unmount()
  await openApp('/me', { routes, as: 'teen' })
  await button(/^Saved/)
  expect(screen.queryByText('Work')).toBeNull()
})

test('who has only just come confirms their email, and sees it done', async () => {
  const { sandbox } = await openApp('/me', { routes, as: 'newcomer' })
  await see('Tap to resend the link to daniel@example.com')
  await press(/^Confirm your email/)
  await see('Sent to daniel@example.com. Open the link in it to confirm.')
  const link = sandbox.world.sent.find(({ to }) => to === 'daniel@example.com')?.link
  await sandbox.fetch(new Request(`http://sandbox${link}`))
  await press(/^Confirm your email/)
  await waitFor(() => expect(screen.queryByText('Confirm your email')).toBeNull())
})

test('those with new terms to read are led to them', async () => {
  await openApp('/me', { routes, as: 'latecomer' })
  await press(/^We’ve updated our Terms/)
  await see('Opened {}')
})

test('somebody of whom the server knows next to nothing has their profile, and the way out', async () => {
  const sandbox = createSandbox()
  const { record } = sandbox.world.people.get(personId('renter'))!
  Object.assign(record, {
    interests: null,
    loyalty_tier: null,
    score_band: null,
    zuvo_score: null,
    completed_bookings: null,
    wallet_balance_cents: null,
  } satisfies Partial<CurrentUser>)
  await openApp('/me', { routes, sandbox, as: 'renter' })
  await see(/^New member/)
  await see('Tell us what you’re into')
  await button('Sign out')
})

test('a phone that doesn’t know whose it is says why, and can try again', async () => {
  const sandbox = createSandbox()
  sandbox.world.controls.offline = true
  await openApp('/me', { routes, sandbox, as: 'renter' })
  await see(/^Something went wrong/)
  sandbox.world.controls.offline = false
  await press('Try again')
  await see('Asha Wanjiru')
})
