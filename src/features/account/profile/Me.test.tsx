import { useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import { openApp, screen } from '@test/openApp'
import { button, press, see } from '@test/person'

import { Me } from './Me'

const Opened = () => <Text>{`Opened ${JSON.stringify(useLocalSearchParams())}`}</Text>
const routes = { me: Me, bookings: Opened, 'adventure/new': Opened, 'company/index': Opened }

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
  await openApp('/me', { routes, as: 'teen' })
  await button(/^Saved/)
  expect(screen.queryByText('Work')).toBeNull()
})
