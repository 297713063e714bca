import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { launchCameraAsync } from 'expo-image-picker'
import { router, useLocalSearchParams, type Href } from 'expo-router'
import { act, fireEvent, renderRouter, screen, within } from 'expo-router/testing-library'
import type { ComponentType } from 'react'
import { DeviceEventEmitter, Linking, StyleSheet, Text } from 'react-native'

import { idCheckDone } from '@/core/device/links'
import { secureStorage } from '@/core/device/secureStorage'
import { openInTabs, openNotice } from '@/core/nav/openInTabs'
import { closeThenOpen, forgetNavigation, openFresh, safeBack } from '@/core/nav/returnTrips'
import { takePhoto } from '@/core/photos/photos'
import { afterSignIn } from '@/core/session/afterSignIn'
import { useAuth } from '@/core/session/AuthProvider'
import { showToast } from '@/core/ui/toast'
import { openHandle } from '@/entities/person/openHandle'
import { personId, type Role } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'

import { moveKeyboard, roomBelow } from './keyboard'
import { useSandbox as connectTo } from './sandboxConnection'

/* The app's own route tree and layouts. Each screen is only its address, as it was opened. */

let signOut: () => Promise<void>
/** A route whose screen can't be drawn. */
let broken = ''

const fakeScreen = (route: string) =>
  function FakeScreen() {
    if (route.endsWith(broken || ' ')) throw new TypeError('undefined is not an object')
    signOut = useAuth().signOut
    const params = new Map(Object.entries(useLocalSearchParams<Record<string, string>>()))
    const path = route.replace(/\([^/]+\)\/|\/?index$/g, '').replace(/\[(\w+)\]/g, (_, name) => {
      const value = params.get(name)
      params.delete(name)
      return value ?? ''
    })
    const rest = [...params].map(([name, value]) => `${name}=${value}`).join('&')
    return <Text>{`/${path}${rest && `?${rest}`}`}</Text>
  }

const APP = join(__dirname, '../src/app')
const routes: Record<string, ComponentType> = {}
for (const file of readdirSync(APP, { recursive: true, encoding: 'utf8' })) {
  if (!file.endsWith('.tsx')) continue
  const route = file.slice(0, -4)
  const isReal = route === 'index' || route.endsWith('_layout')
  routes[route] = isReal
    ? jest.requireActual<{ default: ComponentType }>(join(APP, file)).default
    : fakeScreen(route)
}
routes['+native-intent'] = jest.requireActual(join(APP, '+native-intent'))

let unread = 0

async function open(address: string, as: Role = 'renter') {
  const sandbox = createSandbox()
  const asked: string[] = []
  connectTo({
    ...sandbox,
    fetch: (request: Request) => {
      const path = new URL(request.url).pathname
      asked.push(path)
      return path.endsWith('/chat/unread')
        ? Response.json({ conversations: unread })
        : sandbox.fetch(request)
    },
  })
  const person = sandbox.world.people.get(personId(as))
  if (person) await secureStorage.set('zuvo.auth.token', sandbox.tokenOf(person))
  renderRouter(routes, { initialUrl: address })
  await settle()
  return asked
}

const settle = (ms = 100) => act(() => jest.advanceTimersByTimeAsync(ms))
const go = async (step: () => void) => {
  act(step)
  await settle()
}
const push = (to: Href) => go(() => router.push(to))
const hardwareBack = () => go(() => DeviceEventEmitter.emit('hardwareBackPress'))
const headerBack = () => go(() => fireEvent(screen.getByText(/^\//), 'headerBackButtonClicked'))
const pressTab = (name: string) => go(() => fireEvent.press(screen.getByRole('tab', { name })))

const inFront = () => screen.getByText(/^\//).props.children
const tabs = (options?: { includeHiddenElements: boolean }) => screen.queryAllByRole('tab', options)

beforeEach(forgetNavigation)

/** Bookings › a booking, then its Pay screen, which lives in the Explore tab. */
async function payForBooking() {
  await pressTab('Bookings')
  await push('/booking/7')
  await push('/pay/7')
  expect(inFront()).toBe('/pay/7')
}

describe('back from a screen that was opened from another tab', () => {
  it.each([
    ['the arrow in the header', headerBack],
    ['the phone’s back button', hardwareBack],
    ['the screen itself', () => go(() => safeBack())],
  ])('returns to that tab by %s', async (_, back) => {
    await open('/')
    await payForBooking()
    await back()
    expect(inFront()).toBe('/booking/7')
    await hardwareBack()
    expect(inFront()).toBe('/bookings')
    await pressTab('Explore')
    expect(inFront()).toBe('/')
  })

  it('retraces a road through several tabs', async () => {
    await open('/')
    await pressTab('Profile')
    await payForBooking()
    await push('/wallet')
    await push('/booking/8')
    const road = []
    for (let step = 0; step < 4; step++) {
      await hardwareBack()
      road.push(inFront())
    }
    expect(road).toEqual(['/wallet', '/pay/7', '/booking/7', '/bookings'])
  })

  it('uncovers the screen it returns to', async () => {
    await open('/')
    await payForBooking()
    await go(() => openFresh('/booking/8'))
    await go(() => router.navigate('/pay/7'))
    await hardwareBack()
    expect(inFront()).toBe('/booking/7')
  })

  it('stays within the tab once a tab was pressed', async () => {
    await open('/')
    await payForBooking()
    await pressTab('Bookings')
    await pressTab('Explore')
    expect(inFront()).toBe('/pay/7')
    await hardwareBack()
    expect(inFront()).toBe('/')
  })

  it('is passed on to a screen that takes its place', async () => {
    await open('/')
    await payForBooking()
    await go(() => router.replace('/listing/3'))
    await hardwareBack()
    expect(inFront()).toBe('/booking/7')
  })

  it.each([
    ['two screens at once', () => router.dismiss(2)],
    ['the whole stack', () => router.dismissAll()],
  ])('is forgotten when %s close', async (_, close) => {
    await open('/')
    await payForBooking()
    await push('/listing/3')
    await go(close)
    expect(inFront()).toBe('/')
  })
})

describe('closing a screen and opening another', () => {
  const isBooking7 = { isAlreadyThere: (target: object) => JSON.stringify(target).includes('"7"') }
  const paid: Href = { pathname: '/booking/[id]', params: { id: '7', justPaid: '1' } }

  it('opens nothing when the other one is uncovered', async () => {
    await open('/')
    await payForBooking()
    await go(() => closeThenOpen(paid, isBooking7))
    expect(inFront()).toBe('/booking/7')
    await hardwareBack()
    expect(inFront()).toBe('/bookings')
  })

  it('opens the other one from elsewhere, and back leads there', async () => {
    await open('/')
    await push('/listing/3')
    await push('/pay/7')
    await go(() => closeThenOpen(paid, isBooking7))
    expect(inFront()).toBe('/booking/7?justPaid=1')
    await pressTab('Explore')
    expect(inFront()).toBe('/listing/3')
  })

  it('can keep back within the tab of the other one', async () => {
    await open('/')
    await pressTab('Bookings')
    await pressTab('Explore')
    await push('/book/3')
    await go(() => closeThenOpen('/booking/7', { fresh: true }))
    await hardwareBack()
    expect(inFront()).toBe('/bookings')
  })

  it('leaves nothing behind where the screen stood alone', async () => {
    await open('/pay/7')
    await go(() => closeThenOpen(paid))
    expect(inFront()).toBe('/booking/7?justPaid=1')
    await pressTab('Explore')
    expect(inFront()).toBe('/')
  })
})

describe('a tab opened straight at an inner screen', () => {
  it('closes a finished form for good', async () => {
    await open('/')
    await push('/kyc')
    await go(() => safeBack())
    expect(inFront()).toBe('/')
    await pressTab('Profile')
    expect(inFront()).toBe('/me')
  })

  it('leads back to where people came from', async () => {
    await open('/')
    await push('/listing/3')
    await push('/kyc')
    await hardwareBack()
    expect(inFront()).toBe('/listing/3')
  })

  it.each([
    ['never opened', async () => {}],
    ['opened before', () => pressTab('Bookings').then(() => pressTab('Explore'))],
  ])('leads back from a notice, whose tab was %s, all the way', async (_, before) => {
    await open('/')
    await before()
    await push('/listing/3')
    await push('/notifications')
    await go(() => openNotice('/booking/7'))
    expect(inFront()).toBe('/booking/7')
    await hardwareBack()
    expect(inFront()).toBe('/notifications')
    await hardwareBack()
    expect(inFront()).toBe('/listing/3')
    await hardwareBack()
    expect(inFront()).toBe('/')
  })

  it('has an arrow that names the tab’s home only where it leads there', async () => {
    const arrow = () => screen.getByRole('button', { name: /^Back/ })
    await open('/')
    await push('/listing/3')
    await push('/wallet')
    expect(arrow()).toHaveAccessibleName('Back')
    await pressTab('Explore')
    await pressTab('Profile')
    expect(arrow()).toHaveAccessibleName('Back to Profile')
    await go(() => fireEvent.press(arrow()))
    expect(inFront()).toBe('/me')
  })

  it('leads back from a notice to what lay below a screen above the tabs', async () => {
    await open('/')
    await push('/listing/3')
    await push('/thread/1')
    await go(() => openNotice('/booking/7'))
    expect(inFront()).toBe('/booking/7')
    await hardwareBack()
    expect(inFront()).toBe('/listing/3')
  })

  it('leads to the tab’s home once people have changed tabs by hand', async () => {
    await open('/')
    await push('/booking/7')
    await pressTab('Profile')
    await pressTab('Bookings')
    expect(inFront()).toBe('/booking/7')
    await hardwareBack()
    expect(inFront()).toBe('/bookings')
  })

  it.each([
    [
      'its arrow',
      () => go(() => fireEvent.press(screen.getByRole('button', { name: 'Back to Bookings' }))),
    ],
    ['the phone’s back button', hardwareBack],
    ['a press on the tab', () => pressTab('Bookings')],
  ])('leads to the tab’s home by %s', async (_, back) => {
    await open('/booking/7')
    await push('/thread/1')
    await hardwareBack()
    expect(inFront()).toBe('/booking/7')
    await back()
    expect(inFront()).toBe('/bookings')
    expect(screen.queryByRole('button', { name: /^Back to/ })).toBeNull()
  })
})

describe('a screen above the tabs that the app was opened at', () => {
  it.each<Href & string>(['/post/new', '/saved-pick', '/owner/scan', '/thread/1'])(
    'leads home: %s',
    async (at) => {
      for (const back of [
        () => go(() => fireEvent.press(screen.getByRole('button', { name: 'Back to ZUVO' }))),
        hardwareBack,
      ]) {
        await open(at)
        expect(inFront()).toBe(at)
        await back()
        expect(inFront()).toBe('/')
        await push(at)
        expect(screen.queryByRole('button', { name: 'Back to ZUVO' })).toBeNull()
        await hardwareBack()
        expect(inFront()).toBe('/')
        screen.unmount()
      }
    },
  )
})

describe('what is open already is shown instead of a second copy', () => {
  const openFromExplore = async (address: Href) => {
    await open('/')
    await pressTab('Profile')
    await pressTab('Explore')
    await push(address)
  }

  it.each([
    ['where it is in front', async () => {}],
    ['in another tab', () => pressTab('Explore')],
    ['below a screen above the tabs', () => push('/thread/1')],
  ])('%s', async (_, leave) => {
    await openFromExplore('/kyc')
    await leave()
    await go(() => openNotice('/kyc?from=kyc_verified'))
    expect(inFront()).toBe('/kyc?from=kyc_verified')
    await hardwareBack()
    expect(inFront()).toBe('/')
  })

  it.each(['/booking/7', '/(tabs)/booking/7', '/(tabs)/(bookings)/booking/7'])(
    'where the notice says %s',
    async (address) => {
      await open('/')
      await pressTab('Bookings')
      await go(() => openNotice(address))
      await push('/thread/1')
      await go(() => openNotice(`${address}?justPaid=1`))
      expect(inFront()).toBe('/booking/7?justPaid=1')
      await hardwareBack()
      expect(inFront()).toBe('/bookings')
    },
  )

  it('a tab’s home, with what was opened from it closed', async () => {
    await open('/')
    await pressTab('Bookings')
    await push('/booking/7')
    await pressTab('Profile')
    await go(() => openInTabs('/bookings?tab=hosting'))
    expect(inFront()).toBe('/bookings?tab=hosting')
    await hardwareBack()
    expect(inFront()).toBe('/me')
  })

  it('with the way back to where people are this time', async () => {
    await openFromExplore('/notifications')
    await pressTab('Bookings')
    await push('/notifications')
    await hardwareBack()
    expect(inFront()).toBe('/bookings')
  })
})

describe('a booking that a notice opens', () => {
  const notice = (id: number) => go(() => openNotice(`/booking/${id}`))
  async function goBack(steps: number) {
    const road = []
    for (let step = 0; step < steps; step++) {
      await hardwareBack()
      road.push(inFront())
    }
    return road
  }

  it.each([
    ['never opened', async () => {}],
    ['opened before', () => pressTab('Bookings').then(() => pressTab('Explore'))],
  ])('takes the place of the last one, in a tab that was %s', async (_, before) => {
    await open('/')
    await before()
    await push('/listing/3')
    for (const id of [7, 8, 9]) {
      await notice(id)
      expect(inFront()).toBe(`/booking/${id}`)
    }
    expect(await goBack(2)).toEqual(['/listing/3', '/'])
    await pressTab('Bookings')
    expect(inFront()).toBe('/bookings')
  })

  it.each([
    ['its tab', () => pressTab('Profile')],
    ['Explore', () => go(() => openInTabs('/'))],
  ])('does so, too, when people have gone to the inbox by %s', async (_, leave) => {
    await open('/')
    await pressTab('Bookings')
    await pressTab('Explore')
    await push('/listing/3')
    for (const id of [7, 8]) {
      await notice(id)
      await leave()
      await push('/notifications')
    }
    await notice(9)
    expect(inFront()).toBe('/booking/9')
    expect(await goBack(1)).toEqual(['/notifications'])
    await pressTab('Bookings')
    expect(inFront()).toBe('/bookings')
  })

  it.each<[string, () => Promise<unknown>, string[]]>([
    ['one that people have opened', () => push('/booking/7'), ['/booking/7', '/bookings']],
    [
      'one that they have opened again after a notice',
      () =>
        notice(7)
          .then(hardwareBack)
          .then(() => push('/booking/7')),
      ['/booking/7', '/bookings'],
    ],
    [
      'one that they go on from',
      () => notice(7).then(() => push('/wallet')),
      ['/wallet', '/booking/7', '/bookings'],
    ],
    [
      'one that they write about',
      () => notice(7).then(() => push('/thread/1')),
      ['/booking/7', '/bookings'],
    ],
  ])('leaves %s', async (_, before, road) => {
    await open('/')
    await pressTab('Bookings')
    await before()
    await notice(8)
    expect(await goBack(road.length)).toEqual(road)
  })
})

it('a notification leads nowhere but into the app', async () => {
  await open('/')
  await go(() => openNotice('//zuvo.example/kyc'))
  expect(inFront()).toBe('/')
})

it('the end of a partner’s ID check only closes the browser', async () => {
  const listening = jest.mocked(Linking.addEventListener)
  listening.mockClear()
  await open('/')
  const follow = (url: string) =>
    go(() => listening.mock.calls.forEach(([, open]) => open({ url })))
  await push('/kyc')
  await follow(`${idCheckDone()}?session=5`)
  expect(inFront()).toBe('/kyc')
  await follow(idCheckDone().replace('kyc-done', 'listing/3'))
  expect(inFront()).toBe('/listing/3')
})

describe('screens above the tabs', () => {
  it.each([
    ['a tab’s address', '/team/1', () => openInTabs('/team/1')],
    ['the home', '/', () => router.push('/')],
  ])('lead to %s in the tab bar that is there', async (_, address, step) => {
    await open('/')
    await pressTab('Community')
    await pressTab('Explore')
    await push('/listing/3')
    await push('/thread/1')
    await go(step)
    expect(inFront()).toBe(address)
    expect(tabs({ includeHiddenElements: true })).toHaveLength(5)
    await hardwareBack()
    expect(inFront()).toBe('/listing/3')
  })

  it('share with the tabs one way to open an address', async () => {
    await open('/')
    await pressTab('Community')
    await pressTab('Explore')
    await push('/listing/3')
    await go(() => openInTabs('/team/1'))
    expect(inFront()).toBe('/team/1')
    await hardwareBack()
    expect(inFront()).toBe('/listing/3')
  })

  it('open above each other', async () => {
    await open('/')
    await push('/thread/1')
    await go(() => openInTabs('/thread/2?from=push'))
    await hardwareBack()
    expect(inFront()).toBe('/thread/1')
  })
})

it('a screen that breaks leaves the rest of the app, and can be tried again', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {})
  await open('/')
  broken = 'listing/[id]'
  await push('/listing/3')
  expect(screen.getByText('Something went wrong. Please try again.')).toBeTruthy()
  await pressTab('Bookings')
  expect(inFront()).toBe('/bookings')

  await pressTab('Explore')
  broken = ''
  await go(() => fireEvent.press(screen.getByRole('button', { name: 'Try again' })))
  expect(inFront()).toBe('/listing/3')
})

describe('the keyboard', () => {
  const keyboard = (event: 'keyboardDidShow' | 'keyboardDidHide') => go(() => moveKeyboard(event))

  async function openOnPhone(address: string) {
    await open(address)
    const frame = { x: 0, y: 0, width: 412, height: 892 }
    const insets = { top: 24, right: 0, bottom: 16, left: 0 }
    fireEvent(screen.getByText(/^\//), 'insetsChange', { nativeEvent: { frame, insets } })
  }

  const room = () => roomBelow(screen.getByText(/^\//))

  afterEach(() => keyboard('keyboardDidHide'))

  it.each([
    '/invite',
    '/match/cards',
    '/match/1',
    '/teams',
    '/find',
    '/search',
    '/follows',
    '/post/new',
  ])('covers nothing of %s', async (address) => {
    await openOnPhone(address)
    expect(room()).toBe(0)
    await keyboard('keyboardDidShow')
    expect(room()).toBe(300)
    await keyboard('keyboardDidHide')
    expect(room()).toBe(0)
  })

  it('covers nothing of a screen that opens while it is up', async () => {
    await openOnPhone('/search')
    await keyboard('keyboardDidShow')
    await push('/u/vic_barasa')
    expect(room()).toBe(300)
  })

  it('comes up below messages', async () => {
    await openOnPhone('/search')
    await keyboard('keyboardDidShow')
    await go(() => showToast('Saved'))
    let view = screen.getByText('Saved').parent
    while (view && StyleSheet.flatten(view.props.style)?.bottom === undefined) view = view.parent
    expect(StyleSheet.flatten(view?.props.style).bottom).toBeGreaterThan(300)
  })
})

test('people who took a photo while the phone closed the app are back at their form', async () => {
  await open('/')
  await push('/condition/7')
  jest.mocked(launchCameraAsync).mockReturnValueOnce(new Promise(() => {}))
  void takePhoto({ place: { form: 'condition:7' } })
  await settle()
  for (const address of ['/condition/7', '/']) {
    screen.unmount()
    forgetNavigation()
    await open('/')
    expect(inFront()).toBe(address)
  }
})

describe('the tab bar', () => {
  it('has three tabs for a teen, and asks for no messages', async () => {
    const asked = await open('/', 'teen')
    await settle(30_000)
    const names = tabs().map((tab) => within(tab).getByText(/./).props.children)
    expect(names).toEqual(['Explore', 'Bookings', 'Profile'])
    expect(asked).not.toContain('/v1/chat/unread')
  })

  it('counts the unread conversations, up to nine', async () => {
    const badge = async (conversations: number) => {
      unread = conversations
      await settle(30_000)
      await settle()
      return screen.queryByText(/^\d/)?.props.children
    }
    await open('/')
    expect(await badge(9)).toBe(9)
    expect(await badge(10)).toBe('9+')
    expect(await badge(0)).toBeUndefined()
  })

  it('gives way to sign-in when people sign out', async () => {
    await open('/')
    await payForBooking()
    await act(() => signOut())
    await settle()
    expect(inFront()).toBe('/signin')
    expect(tabs({ includeHiddenElements: true })).toHaveLength(0)
  })

  it('leads back to the link that somebody came by, and never to the page of whoever was there', async () => {
    await open('/')
    await push('/wallet')
    await act(() => signOut())
    await settle()
    expect(afterSignIn()).toBe('/(tabs)/(explore)')
    await push('/t/mpaka_rovers')
    expect(inFront()).toBe('/signin')
    expect(afterSignIn()).toBe('/t/mpaka_rovers')
  })

  it('gives way with what is open above it when the session ends', async () => {
    await open('/')
    await push('/thread/1')
    await act(() => signOut())
    await settle()
    expect(inFront()).toBe('/signin')
    await hardwareBack()
    expect(inFront()).toBe('/signin')
  })
})

test('a mention opens once, and not over what people have gone on to', async () => {
  await open('/teams')
  const tap = () => void openHandle('vic_barasa')
  await go(() => {
    tap()
    tap()
  })
  expect(inFront()).toBe('/u/vic_barasa')
  await hardwareBack()
  expect(inFront()).toBe('/teams')
  await go(() => {
    tap()
    router.push('/find')
  })
  expect(inFront()).toBe('/find')
})
