import { router } from 'expo-router'
import { Text } from 'react-native'

import {
  act,
  createSandbox,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  waitFor,
} from '@test/openApp'
import { heard } from '@test/person'

import { Search } from './Search'

const Place = () => <Text>The place’s own page</Text>
const openSearch = (sandbox = createSandbox()) =>
  openApp('/search', { routes: { search: Search, 'listing/[id]': Place }, sandbox, as: 'renter' })
const type = async (text: string) =>
  fireEvent.changeText(await screen.findByLabelText('Search'), text)

test('a group narrows what is found, and what led to a place is offered again', async () => {
  await openSearch()
  await type('westlands')
  expect(await screen.findByRole('heading', { name: /^Listings \(\d+\)$/ })).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('button', { name: '🚗 Cars' }))
  await waitFor(() => expect(screen.queryByText(/^⚽ Pitch/)).not.toBeOnTheScreen())
  fireEvent.press((await screen.findAllByText(/^🚗 .* incl\. fees$/))[0]!)
  await screen.findByText('The place’s own page')
  act(() => router.back())
  await type('')
  expect(await screen.findByRole('button', { name: 'westlands' })).toBeOnTheScreen()
  fireEvent.press(screen.getByRole('button', { name: 'Remove westlands' }))
  expect(await screen.findByText(/^Try “Kasarani pitch”/)).toBeOnTheScreen()
})

test('a screen reader hears how much each search has found, once it is known', async () => {
  await openSearch()
  heard()
  await type('westlands')
  const places = await screen.findByRole('heading', { name: /^Listings \(\d+\)$/ })
  await waitFor(() => expect(heard()).toEqual([expect.stringMatching(/^[1-9]\d* results$/)]))
  await type('xylophone')
  await waitFor(() => expect(places).not.toBeOnTheScreen())
  await waitFor(() => expect(heard()).toEqual(['0 results']))
})

test('nothing found, a handle nobody has and a lost connection each say so', async () => {
  await openSearch()
  await type('xylophone')
  expect(await screen.findByText('No results for “xylophone”')).toBeOnTheScreen()
  await type('@nobodyatall')
  expect(await screen.findByText('No people or teams match “@nobodyatall”.')).toBeOnTheScreen()
  loseConnection()
  await type('@otieno')
  expect(await screen.findByText(/No connection/, {}, { timeout: 8000 })).toBeOnTheScreen()
  expect(screen.queryByText(/^No people/)).toBeNull()
  await type('pitch')
  expect(await screen.findByText(/No connection/, {}, { timeout: 8000 })).toBeOnTheScreen()
  expect(screen.queryByText(/^No results/)).toBeNull()
})
