import {
  getCurrentPositionAsync,
  getLastKnownPositionAsync,
  requestForegroundPermissionsAsync,
  type LocationObject,
} from 'expo-location'
import { Text } from 'react-native'

import type { ActivityTab } from '@/entities/activity/activityTab'
import { personId } from '@sandbox/people/seed'
import { allowLocation } from '@test/location'
import { createSandbox, fireEvent, loseConnection, openApp, screen, waitFor } from '@test/openApp'
import { press, see } from '@test/person'

import { ListingDetail } from '../listing/ListingDetail'
import { Explore } from './Explore'

const Listing = () => <Text>The place’s own page</Text>
const routes = { index: Explore, 'listing/[id]': Listing, 'saved-pick': Listing }

const openExplore = (sandbox = createSandbox()) => openApp('/', { routes, sandbox, as: 'renter' })

test('a pin shows its place, and the card opens it', async () => {
  await openExplore()
  const [pin] = await screen.findAllByRole('button', { name: /KES .* including fees$/ })
  // Whoever comes by keyboard gets to the list without passing every pin.
  const inOrder = screen.getAllByRole('button')
  const list = screen.getByRole('button', { name: /List · / })
  expect(inOrder.indexOf(list)).toBeLessThan(inOrder.indexOf(pin!))

  fireEvent.press(pin!)
  fireEvent.press(screen.getByRole('button', { name: /away, rated/ }))
  expect(await screen.findByText('The place’s own page')).toBeOnTheScreen()
})

test('a place shows at once what its tile said, while the rest is on its way', async () => {
  const sandbox = createSandbox()
  const never = new Promise<Response>(() => {})
  const fetch = (request: Request) =>
    /\/listings\/[^/]{36}$/.test(request.url) ? never : sandbox.fetch(request)
  await openApp('/', {
    routes: { index: Explore, 'listing/[id]': ListingDetail },
    sandbox: { ...sandbox, fetch },
    as: 'renter',
  })
  const [pin] = await screen.findAllByRole('button', { name: /KES .* including fees$/ })
  const [title, price] = (pin!.props.accessibilityLabel as string).split(/, (?=KES)| including/)
  fireEvent.press(pin!)
  fireEvent.press(screen.getByRole('button', { name: /away, rated/ }))
  expect(await screen.findByRole('heading', { name: title })).toBeOnTheScreen()
  await see(price!)
})

test('a heart saves at once, and turns back when the server can’t be reached', async () => {
  const { sandbox } = await openExplore()
  fireEvent.press(await screen.findByRole('button', { name: /List · / }))
  // A place can stand in several rows: all its hearts turn together.
  const saved = () => screen.queryAllByRole('button', { name: 'Remove from saved' })
  fireEvent.press((await screen.findAllByRole('button', { name: 'Save' }))[0]!)
  await waitFor(() => expect(saved()[0]).toBeSelected())
  expect(await screen.findByText(/^Saved to /)).toBeOnTheScreen()
  const lists = sandbox.world.wishlists.filter(({ ownerId }) => ownerId === personId('renter'))
  expect(lists.flatMap(({ things }) => things)).toHaveLength(1)

  loseConnection()
  fireEvent.press(saved()[0]!)
  await waitFor(() => expect(saved().length).toBe(0))
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()
  await waitFor(() => expect(saved()[0]).toBeSelected())
})

test('a failure is told as one, on the map and in the list, until a retry succeeds', async () => {
  const sandbox = createSandbox()
  sandbox.world.controls.failing = true
  await openExplore(sandbox)
  expect(
    await screen.findByRole('button', { name: 'Try again' }, { timeout: 5000 }),
  ).toBeOnTheScreen()
  await press(/List/)
  expect(screen.queryByText(/Nothing nearby/)).toBeNull()
  // Whatever comes later, no chip moves under the finger.
  expect(screen.getByRole('button', { name: '🏷️ Offers' })).toBeOnTheScreen()
  sandbox.world.controls.failing = false
  await press('Try again')
  expect(await screen.findByText(/Offers near you/)).toBeOnTheScreen()
})

const Activities = ({ mode, kind, filters, onFilters }: ActivityTab) => (
  <Text onPress={() => onFilters({ ...filters, spotsLeft: true })}>{`${mode}: ${kind}`}</Text>
)

test('a tab of activities keeps its own choice below the shared header', async () => {
  const Home = () => <Explore bodies={{ activities: (tab) => <Activities {...tab} /> }} />
  await openApp('/', { routes: { index: Home }, as: 'renter' })
  const openTab = (name: string) => fireEvent.press(screen.getByRole('tab', { name }))

  await screen.findByRole('tab', { name: 'Events' })
  expect(screen.queryByRole('tab', { name: 'Happening' })).toBeNull()
  openTab('Events')
  await press('🎤 Concert')
  fireEvent.press(screen.getByText('event: concert'))
  expect(screen.getByRole('button', { name: 'Filters, 1 on' })).toBeOnTheScreen()

  openTab('Classes')
  expect(screen.getByText('class: null')).toBeOnTheScreen()
  expect(screen.getByRole('button', { name: 'Filters' })).toBeOnTheScreen()
  openTab('Cars')
  expect(screen.getByRole('button', { name: 'Motorbike' })).toBeOnTheScreen()
  openTab('Events')
  expect(screen.getByText('event: concert')).toBeOnTheScreen()
})

test('places stay when the phone has moved a little and can’t ask again', async () => {
  let locate = (_: LocationObject) => {}
  const position = new Promise<LocationObject>((resolve) => (locate = resolve))
  jest.mocked(getLastKnownPositionAsync).mockReturnValueOnce(position)
  await openExplore()
  await screen.findByRole('button', { name: /List · [1-9]/ })

  loseConnection()
  locate({ coords: { latitude: -1.2676, longitude: 36.8108 } } as LocationObject)
  expect(await screen.findByText(/No connection/)).toBeOnTheScreen()
  await press(/List · [1-9]/)
  expect(screen.getByText(/No connection/)).toBeOnTheScreen()
  expect(screen.getByText(/Offers near you/)).toBeOnTheScreen()
})

describe('where the search is', () => {
  const twoKmOn = { coords: { latitude: -1.2496, longitude: 36.8108 } } as LocationObject

  const areasSearched = async () => {
    const { queryClient } = await openExplore()
    await screen.findByRole('button', { name: /List · / })
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    const searches = queryClient.getQueryCache().findAll({ queryKey: ['nearby'] })
    return searches.map(({ queryKey }) => queryKey.slice(3, 5).join())
  }

  test('central Nairobi for who doesn’t tell where they are', async () => {
    allowLocation('none')
    expect(await areasSearched()).toEqual(['-1.286,36.817'])
    expect(screen.queryByRole('button', { name: 'Centre on my location' })).toBeNull()
  })

  test('around who tells only roughly where they are, and isn’t asked for more', async () => {
    allowLocation('coarse')
    jest.mocked(requestForegroundPermissionsAsync).mockClear()
    expect(await areasSearched()).toContain('-1.268,36.811')
    expect(requestForegroundPermissionsAsync).not.toHaveBeenCalled()
  })

  test('where somebody has moved the map, though their own place becomes known later', async () => {
    let locate = (_: LocationObject) => {}
    const position = new Promise<LocationObject>((resolve) => (locate = resolve))
    jest.mocked(getLastKnownPositionAsync).mockReturnValueOnce(position)
    const { queryClient } = await openExplore()
    await screen.findByRole('button', { name: /List · [1-9]/ })
    const karen = { latitude: -1.33, longitude: 36.71, latitudeDelta: 0.1, longitudeDelta: 0.1 }
    fireEvent(screen.getByLabelText('Map'), 'regionChangeComplete', karen, { isGesture: true })
    await press('Search this area')

    locate(twoKmOn)
    expect(await screen.findByRole('button', { name: 'Centre on my location' })).toBeOnTheScreen()
    const searched = queryClient.getQueryCache().findAll({ queryKey: ['nearby'] })
    expect(searched.at(-1)?.queryKey.slice(3)).toEqual(['-1.330', '36.710', 6])

    // At least eight from where they are, though the search was around these places.
    fireEvent.press((await screen.findAllByRole('button', { name: /KES .* including fees$/ }))[0]!)
    const card = await screen.findByRole('button', { name: / km away/ })
    const [, km] = /([\d.]+) km away/.exec(card.props.accessibilityLabel as string) ?? []
    expect(Number(km)).toBeGreaterThan(8)

    // Back at their own place, where nothing has been looked for yet.
    await press('Centre on my location')
    expect(await screen.findByRole('button', { name: 'Search this area' })).toBeOnTheScreen()
  })

  test('the first position known, which a better one doesn’t pull away', async () => {
    jest.mocked(getCurrentPositionAsync).mockResolvedValueOnce(twoKmOn)
    expect(await areasSearched()).toEqual(['-1.286,36.817', '-1.268,36.811'])
    expect(screen.getByRole('button', { name: 'Centre on my location' })).toBeOnTheScreen()
  })
})
