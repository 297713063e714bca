import { router, type Href, type Stack } from 'expo-router'
import type { ComponentProps } from 'react'
import { Platform } from 'react-native'

/**
 * Back leads to where people came from, also when that is another tab.
 *
 * Each tab keeps a stack of its own. A screen opened from another tab (Pay, from a booking) would
 * go back to whatever lay below it in its own stack. So it remembers the screen it was opened from
 * as its return trip, and leaving it by one step back brings that screen to the front again.
 */

export type TabKey = 'explore' | 'bookings' | 'teams' | 'messages' | 'profile'

/** A screen as its route and parameters: { pathname: '/booking/[id]', params: { id: '7' } }. */
export type Target = { pathname: string; params: Record<string, string> }

type Action = { type: string; payload?: object; source?: string; target?: string }
type Route = { key?: string; name: string; params?: object; state?: Navigator }
/** A stack or tab bar with what is open in it. */
type Navigator = {
  key?: string
  type?: string
  index?: number
  routeNames?: string[]
  routes: Route[]
  history?: unknown[]
}

/** The navigation of the whole app. Unlike the router's own, its `goBack` takes effect at once. */
export type RootNavigation = {
  canGoBack: () => boolean
  goBack: () => void
  dispatch: (action: Action) => void
  getRootState: () => Navigator | undefined
  getCurrentRoute: () => Route | undefined
}

type ScreenListeners = Extract<
  NonNullable<ComponentProps<typeof Stack>['screenListeners']>,
  (...args: never[]) => unknown
>

/** A screen that was in front, by the key of its route. */
type Spot = { tab: TabKey; key: string }

let root: RootNavigation | null = null
/** Where a step back from a screen leads, by that screen's key. */
const trips = new Map<string, Spot>()
/** Screens that have been in front before. */
const seen = new Set<string>()
let lastFocus: Spot | null = null
/** The trip of a screen that was replaced, waiting for the one that took its place. */
let handOver: { tab: TabKey; trip: Spot } | null = null
/** The next new screen is to have no return trip. */
let fresh = false
/** The next new screen is an errand. */
let errand = false
/** Screens that people only visit on their way to something else. */
const errands = new Set<string>()

export function setNavigation(navigation: RootNavigation | null) {
  root = navigation
}

/** A press on a tab is a new start: from then on, back stays within the tab. */
function cancelReturnTrips() {
  trips.clear()
  handOver = null
}

/** Pressed once more, a tab leads to its home. By itself it can only close what lies above that. */
export function tabPressed(isInFront: boolean) {
  cancelReturnTrips()
  if (isInFront) makeRoomForHome()
}

/** The navigators around an open screen, its own stack first; none if the screen is gone. */
function around(key: string, navigator = root?.getRootState()): Navigator[] {
  for (const route of navigator?.routes ?? []) {
    if (navigator && route.key === key) return [navigator]
    const inner = route.state ? around(key, route.state) : []
    if (navigator && inner.length) return [...inner, navigator]
  }
  return []
}

const oneStepBack = ({ type, payload }: Action) =>
  type === 'GO_BACK' || (type === 'POP' && ((payload as { count?: number })?.count ?? 1) === 1)

/** Brings a screen to the front as it was left, closing what has been opened above it. */
function returnTo({ key }: Spot) {
  const [stack, tabs] = around(key)
  const tab = tabs?.routes.find(({ state }) => state && state.key === stack?.key)
  if (!root || !stack || !tabs || !tab) return
  const above = stack.routes.slice(stack.routes.findIndex((route) => route.key === key) + 1)
  if (above.length) {
    for (const route of above) trips.delete(route.key ?? '')
    root.dispatch({ type: 'POP', payload: { count: above.length }, target: stack.key })
  }
  // A browser's own history follows only a step back, which a phone would count against the next
  // one: that would leave the app.
  const before = tabs.history?.at(-2) as { key?: string } | undefined
  root.dispatch(
    Platform.OS === 'web' && before?.key === tab.key
      ? { type: 'GO_BACK', target: tabs.key }
      : { type: 'JUMP_TO', payload: { name: tab.name }, target: tabs.key },
  )
}

/** Given to every screen of a tab's stack. */
export const returnTripListeners =
  (tab: TabKey): ScreenListeners =>
  ({ route: { key }, navigation }) => ({
    focus: () => {
      if (!seen.has(key)) {
        seen.add(key)
        const isFirst = navigation.getState().routes[0]?.key === key
        if (handOver?.tab === tab) {
          trips.set(key, handOver.trip)
          handOver = null
        } else if (!fresh && !isFirst && lastFocus && lastFocus.tab !== tab) {
          trips.set(key, lastFocus)
        }
      }
      if (errand) errands.add(key)
      errand = false
      fresh = false
      lastFocus = { tab, key }
    },

    beforeRemove: ({ data: { action } }) => {
      seen.delete(key)
      const trip = trips.get(key)
      if (!trip) return
      trips.delete(key)
      if (action.type === 'REPLACE') {
        // At sign-out the whole tab bar is replaced, which every screen in it is told as well.
        const { name } = action.payload as { name: string }
        if (navigation.getState().routeNames.includes(name)) handOver = { tab, trip }
      } else if (oneStepBack(action)) {
        returnTo(trip)
      }
    },
  })

/**
 * A tab may have been opened straight at an inner screen. That one can't be closed, only replaced:
 * by the tab's home, or the finished form would still be there on the next visit.
 */
function makeRoomForHome() {
  const current = root?.getCurrentRoute()
  const [stack, tabs] = around(current?.key ?? '')
  const home = stack?.routeNames?.[0]
  if (!home || tabs?.type !== 'tab' || stack?.routes.length !== 1 || current?.name === home) return
  root?.dispatch({ type: 'REPLACE', payload: { name: home }, target: stack.key })
}

/** For screens that are done: a form sent, a code scanned. */
export function safeBack(fallback: Href = '/') {
  makeRoomForHome()
  if (root?.canGoBack()) root.goBack()
  else router.replace(fallback)
}

/** Opens a screen from which back stays within its own tab. */
export function openFresh(to: Href) {
  fresh = true
  router.push(to)
}

/**
 * Opens something to be done before people can go on here, such as an ID check before a booking.
 * Back leads here, also where the other tab has nothing else open and back would lead to its home.
 */
export function openErrand(to: Href) {
  errand = true
  router.push(to)
}

export const isErrand = (key: string) => errands.has(key)

/** "family/index" is "/family"; parameters that aren't plain values are left out. */
function targetOf({ name, params = {} }: Route): Target {
  const plain = Object.entries(params).filter(
    ([, value]) => value !== null && value !== undefined && typeof value !== 'object',
  )
  return {
    pathname: `/${name.replace(/(^|\/)index$/, '')}`,
    params: Object.fromEntries(plain.map(([key, value]) => [key, String(value)])),
  }
}

/** The screen in front, to be opened again later. */
export function whereNow(): Target | null {
  const current = root?.getCurrentRoute()
  return current ? targetOf(current) : null
}

/** A browser needs this long for a step back; a screen opened sooner would be closed by it. */
const STEP_BACK_MS = 50

/**
 * Closes the current screen for good and opens another, unless closing it has uncovered a place
 * that `isAlreadyThere` accepts: after paying from a booking, that booking is in front again.
 */
export function closeThenOpen(
  to: Href,
  options: { fresh?: boolean; isAlreadyThere?: (target: Target) => boolean } = {},
) {
  safeBack()
  const uncovered = root?.getCurrentRoute()
  if (uncovered && options.isAlreadyThere?.(targetOf(uncovered))) return
  setTimeout(() => (options.fresh ? openFresh(to) : router.push(to)), STEP_BACK_MS)
}

/**
 * Opens an address from anywhere, also from a screen above the tabs (a chat, a scanner). There, an
 * ordinary push of an address within a tab would start a second tab bar; this closes the screen.
 */
export function openInTabs(to: Href) {
  const main = around(root?.getCurrentRoute()?.key ?? '').find(({ routeNames }) =>
    routeNames?.includes('(tabs)'),
  )
  const path = typeof to === 'string' ? to : to.pathname
  const isAboveTabs = main?.routeNames?.some((name) =>
    new RegExp(`^/${name.replace(/\[\w+\]/g, '[^/?]+')}($|\\?)`).test(path),
  )
  const tabsInFront = main?.routes[main.index ?? 0]?.name === '(tabs)'
  if (tabsInFront || isAboveTabs) router.push(to)
  else router.dismissTo(to)
}

/**
 * Opens what a notification leads to, an address of the app. Whoever is there already keeps what
 * they have typed: the page only takes the address's parameters.
 */
export function openNotice(address: string) {
  const [path, query] = address.split('?')
  const { pathname, params } = whereNow() ?? { pathname: '', params: {} }
  const isThere = pathname.replace(/\[(\w+)\]/g, (_, name: string) => params[name] ?? '') === path
  if (isThere) router.setParams(Object.fromEntries(new URLSearchParams(query)))
  else openInTabs(address as Href)
}

/** Tests start each from nothing. */
export function forgetNavigation() {
  cancelReturnTrips()
  seen.clear()
  errands.clear()
  lastFocus = null
  fresh = false
}
