import { router } from 'expo-router'
import { AppState, Text } from 'react-native'

import { noteServerDate } from '@/core/api/serverClock'
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/rules'
import { act, openApp, screen } from '@test/openApp'
import { pass, standIn } from '@test/person'

import { useNow, useToday } from './useNow'

const drawn = jest.fn()

function Clocks() {
  drawn()
  return <Text>{useNow(MINUTE_MS)}</Text>
}
function Day() {
  drawn()
  return <Text>{useToday()}</Text>
}

const open = async (clock: typeof Clocks) => {
  await openApp('/', { routes: { index: clock, other: standIn('Other') } })
  await screen.findByText(/\d/)
  drawn.mockClear()
}
const seeNow = () => expect(screen.getByText(String(Date.now()))).toBeOnTheScreen()

test('a covered screen rests, and tells the right time as soon as it is back', async () => {
  await open(Clocks)
  await pass(MINUTE_MS)
  seeNow()
  expect(drawn).toHaveBeenCalledTimes(1)

  act(() => router.push('/other' as '/'))
  await pass(HOUR_MS)
  expect(drawn).toHaveBeenCalledTimes(1)
  act(() => router.back())
  seeNow()
  expect(drawn).toHaveBeenCalledTimes(2)

  // Nobody reads another time after a short look elsewhere.
  act(() => router.push('/other' as '/'))
  await pass(MINUTE_MS / 2)
  act(() => router.back())
  expect(drawn).toHaveBeenCalledTimes(2)
})

test('a phone whose timers slept tells the right time as soon as the app is back', async () => {
  await open(Clocks)
  jest.setSystemTime(Date.now() + 9 * HOUR_MS)
  act(() => {
    for (const [, change] of jest.mocked(AppState.addEventListener).mock.calls) change('active')
  })
  seeNow()
})

test('only midnight draws a day anew', async () => {
  await open(Day)
  await pass(23 * HOUR_MS)
  await pass(2 * HOUR_MS)
  // React looks once more before it takes a new value for the same.
  expect(drawn.mock.calls.length).toBeLessThanOrEqual(3)
})

test('what a wrong clock has drawn is put right with the server’s first reply', async () => {
  await open(Clocks)
  const told = () => Number(screen.getByText(/\d/).props.children)
  for (const wrongMs of [2 * DAY_MS, 0]) {
    act(() => noteServerDate(new Date(Date.now() + wrongMs).toUTCString()))
    expect(Math.abs(told() - Date.now() - wrongMs)).toBeLessThan(5000)
  }
})
