/*
 * Checks what the list shows when loading fails: earlier finds stay after a move, and sponsored
 * activities don't pass for the whole list. Adventures plays the parent here, keeping place and
 * type in state with a text to press for each.
 */
import { useState } from 'react'
import { Text } from 'react-native'

import { NO_ACTIVITY_FILTERS } from '@/entities/activity/activityFilters'
import { openSandbox } from '@sandbox/testClient'
import { fireEvent, loseConnection, openApp, screen } from '@test/openApp'
import { press, see } from '@test/person'

import { AdventuresBrowse } from './AdventuresBrowse'

const WESTLANDS = { lat: -1.2676, lng: 36.8108 }
/**
 * 0.018 degrees further north, which at about 111 km a degree makes 2 km.
 */
const TWO_KM_ON = { lat: -1.2496, lng: 36.8108 }

function Adventures() {
  const [here, setHere] = useState(WESTLANDS)
  const [type, setType] = useState<string | null>(null)
  return (
    <>
      <Text onPress={() => setHere(TWO_KM_ON)}>Walk on</Text>
      <Text onPress={() => setType('hike')}>Only hikes</Text>
      <AdventuresBrowse
        mode="adventure"
        kind={type}
        onPickKind={setType}
        here={here}
        view="list"
        onView={() => {}}
        filters={NO_ACTIVITY_FILTERS}
        onFilters={() => {}}
        sheetOpen={false}
        onCloseSheet={() => {}}
      />
    </>
  )
}

test('who has moved a little and can’t ask again keeps what was found, each under its type', async () => {
  await openApp('/adventures', { routes: { adventures: Adventures }, as: 'renter' })
  await see(/^Climbing/)
  // Cut only once the first list is in, so that there is something to keep when the move asks
  // again.
  loseConnection()

  fireEvent.press(screen.getByText('Walk on'))
  await see(/No connection/)
  expect(screen.getByText(/^Climbing/)).toBeOnTheScreen()
  fireEvent.press(screen.getByText('Only hikes'))
  expect((await screen.findAllByText(/^Hike · /))[0]).toBeOnTheScreen()
  expect(screen.queryByText(/^Climbing/)).toBeNull()
})

test('what hosts pay for doesn’t hide that all else couldn’t be loaded', async () => {
  const sandbox = openSandbox()
  let isCut = true
  const fetch = async (request: Request) => {
    // Only the list itself fails. Other requests reach the sandbox, so what hosts pay for can
    // still arrive.
    if (isCut && request.url.includes('/adventures?')) throw new TypeError('Network request failed')
    return sandbox.fetch(request)
  }
  const routes = { adventures: Adventures }
  await openApp('/adventures', { routes, sandbox: { ...sandbox, fetch }, as: 'renter' })
  await see(/No connection/)
  // From here on the same address is answered, so trying again can succeed.
  isCut = false
  await press('Try again')
  await see(/^Climbing/)
  await see('Featured')
})
