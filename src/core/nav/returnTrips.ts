import { router, type Href, type Stack } from 'expo-router'
import type { ComponentProps } from 'react'
import { Platform } from 'react-native'

/**
 * Back leads to where people came from, also when that is another tab.
 *
 * Each tab keeps a stack of its own. A screen opened from another tab (Pay, from a booking) would
 * go back to whatever lay below it in its own stack. So it remembers the screen it was opened from
 * as its return trip, and leaving it by one step back switches to that screen's tab as well.
 */

export type TabKey = 'explore' | 'bookings' | 'teams' | 'messages' | 'profile'

/** An address as a pattern and its parameters: { pathname: '/booking/[id]', params: { id } }. */
export type Target = { pathname: string; params: Record<string, string> }

type ScreenListeners = Extract<
  NonNullable<ComponentProps<typeof Stack>['screenListeners']>,
  (...args: never[]) => unknown
>
type ScreenProps = Parameters<ScreenListeners>[0]
type Navigation = ScreenProps['navigation']
type Action = { type: string; payload?: object; source?: string; target?: string }

/** One living screen of a tab stack. */
type Spot = { tab: TabKey; key: string; href: Target; navigation: Navigation }

type NavigationState = {
  key?: string
  index?: number
  routes: { key?: string; name: string; state?: NavigationState }[]
}

/** What this module needs of the root layout's navigation: its `goBack` takes effect at once. */
export type RootNavigation = {
  canGoBack: () => boolean
  goBack: () => void
  dispatch: (action: Action) => void
  getRootState: () => NavigationState | undefined
  getCurrentRoute: () => { key: string } | undefined
}

let root: RootNavigation | null = null
const trips = new Map<string, Spot>()
const seen = new Set<string>()
let lastFocus: Spot | null = null
/** The trip of a screen that was replaced, waiting for the one that took its place. */
let handOver: { tab: TabKey; trip: Spot } | null = null
/** The next new screen is to have no return trip. */
let fresh = false
/** Where the step back under way has led, if it was a return trip. */
let wentTo: Target | null = null

export function setNavigation(navigation: RootNavigation | null) {
  root = navigation
}

/** A press on a tab is a new start: from then on, back stays within the tab. */
export function cancelReturnTrips() {
  trips.clear()
  handOver = null
}

/** "family/index" is "/family"; parameters that aren't plain values are left out. */
export function hrefOf(route: { name: string; params?: object }): Target {
  const params = Object.entries(route.params ?? {}).filter(
    ([, value]) => value !== null && value !== undefined && typeof value !== 'object',
  )
  return {
    pathname: `/${route.name.replace(/(^|\/)index$/, '')}`,
    params: Object.fromEntries(params.map(([name, value]) => [name, String(value)])),
  }
}

/** The stack or tab bar that holds a screen, wherever it stands in the tree. */
function holderOf(
  key: string,
  state = root?.getRootState(),
  above: NavigationState[] = [],
): NavigationState[] | null {
  if (!state) return null
  for (const route of state.routes) {
    if (route.key === key) return [state, ...above]
    const found = route.state && holderOf(key, route.state, [state, ...above])
    if (found) return found
  }
  return null
}

const oneStepBack = (action: Action) =>
  action.type === 'GO_BACK' ||
  (action.type === 'POP' && ((action.payload as { count?: number })?.count ?? 1) === 1)

/** Brings a living screen to the front, with its parameters as they are. False if it is gone. */
function returnTo(trip: Spot): boolean {
  const [stack, tabs] = holderOf(trip.key) ?? []
  if (!root || !stack || !tabs) return false
  const covering = stack.routes.length - 1 - stack.routes.findIndex(({ key }) => key === trip.key)
  if (covering > 0) {
    for (const route of stack.routes.slice(-covering)) if (route.key) trips.delete(route.key)
    root.dispatch({ type: 'POP', payload: { count: covering }, target: stack.key })
  }
  const tab = tabs.routes.find(({ state }) => state?.key === stack.key)
  if (!tab) return false
  // The browser keeps a history of its own, which only a step back takes along. On a phone that
  // same step would make the next one leave the app.
  root.dispatch(
    Platform.OS === 'web'
      ? { type: 'GO_BACK', target: tabs.key }
      : { type: 'JUMP_TO', payload: { name: tab.name }, target: tabs.key },
  )
  return true
}

/** Given to every screen of a tab's stack. */
export const returnTripListeners =
  (tab: TabKey) =>
  ({ route, navigation }: ScreenProps) => ({
    focus: () => {
      const { key } = route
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
      fresh = false
      lastFocus = { tab, key, href: hrefOf(route), navigation }
    },

    beforeRemove: ({ data: { action } }: { data: { action: Action } }) => {
      seen.delete(route.key)
      const trip = trips.get(route.key)
      if (!trip) return
      trips.delete(route.key)
      if (action.type === 'REPLACE') {
        // Replacing the whole tab bar, at sign-out, reaches every screen in it: that hands over nothing.
        const name = (action.payload as { name?: string } | undefined)?.name
        if (name && navigation.getState().routeNames.includes(name)) handOver = { tab, trip }
      } else if (oneStepBack(action) && returnTo(trip)) {
        wentTo = trip.href
      }
    },
  })

/**
 * One step back, at once. A screen that stands alone in its tab makes room for the tab's home
 * first, or the finished form would still be there on the next visit.
 */
function leave(fallback: Href) {
  if (!root?.canGoBack()) return router.replace(fallback)
  const current = lastFocus && root.getCurrentRoute()?.key === lastFocus.key ? lastFocus : null
  const stack = current?.navigation.getState()
  const home = stack?.routeNames[0]
  if (current && home && stack.routes.length === 1 && stack.routes[0]?.name !== home) {
    root.dispatch({
      type: 'REPLACE',
      payload: { name: home },
      source: current.key,
      target: stack.key,
    })
  }
  root.goBack()
}

/** For screens that are done: a form sent, a code scanned. */
export const safeBack = (fallback: Href = '/') => leave(fallback)

/** Opens a screen from which back stays within its own tab. */
export function openFresh(to: Href) {
  fresh = true
  router.push(to)
}

/** The browser needs this long for a step back; a push within it would be undone. */
const STEP_BACK_MS = 50

/**
 * Leaves the current screen for good and opens another. If leaving has led back to a place that
 * `isAlreadyThere` accepts, that was it: after paying from a booking, its own page is open again.
 */
export function closeThenOpen(
  to: Href,
  options: { fresh?: boolean; isAlreadyThere?: (target: Target) => boolean } = {},
) {
  wentTo = null
  leave('/')
  if (wentTo && options.isAlreadyThere?.(wentTo)) return
  setTimeout(() => (options.fresh ? openFresh(to) : router.push(to)), STEP_BACK_MS)
}

/** Screens above the tab bar; everything else lives in a tab. */
const ABOVE_TABS =
  /^\/(checkin\/scan|match\/(event|qr|scan)|owner\/scan|post\/new|saved-pick|interests|thread\/|join\/)/

/**
 * Opens an address from anywhere. From a screen above the tabs an ordinary push would start a
 * second tab bar, so that screen is closed first.
 */
export function openInTabs(address: string) {
  const state = root?.getRootState()
  const onTop = state?.routes[state.index ?? 0]?.name
  const to = address as Href
  if (onTop === '(tabs)' || ABOVE_TABS.test(address)) router.push(to)
  else router.dismissTo(to)
}

/** Tests start each from nothing. */
export function forgetNavigation() {
  cancelReturnTrips()
  seen.clear()
  lastFocus = null
  fresh = false
  wentTo = null
}
