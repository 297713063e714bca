import { Linking } from 'react-native'

import { seededBookingId } from '@sandbox/bookings/seed'
import { loseConnection, openApp } from '@test/openApp'
import { press, see } from '@test/person'

import { SafetyHelpButton } from './SafetyHelpButton'

const routes = {
  visit: () => <SafetyHelpButton bookingId={seededBookingId('completed')} who="Customer" />,
}

test('who is afraid reaches the police, or ZUVO’s team, and is told when it can’t be reached', async () => {
  const { sandbox } = await openApp('/visit', { routes, as: 'renter' })
  const open = jest.spyOn(Linking, 'openURL').mockResolvedValue(true)
  await press('🆘 Safety help')
  await press('Call 999')
  expect(open).toHaveBeenCalledWith('tel:999')
  expect(sandbox.world.sent.filter(({ kind }) => kind === 'push')).toEqual([])

  await press('🆘 Safety help')
  await press('Alert ZUVO')
  await see('ZUVO has been alerted')
  expect(sandbox.world.sent.at(-1)?.text).toMatch('Customer needs help')
  await press('OK')

  loseConnection()
  await press('🆘 Safety help')
  await press('Alert ZUVO')
  await see(/^No connection.* Call 999 or 112 if you’re in danger\.$/)
})
