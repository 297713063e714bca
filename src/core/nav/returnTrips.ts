import { router, type Href, type Stack } from 'expo-router'
import { useSyncExternalStore, type ComponentProps } from 'react'
import { Platform } from 'react-native'

import { around, root, targetOf, type Action, type Target } from './openScreens'

/**
 * Back leads to where people came from, also when that is another tab.
 *
 * Each tab keeps a stack of its own. A screen opened from another tab (Pay, from a booking) would
 * go back to whatever lay below it in its own stack. So it remembers the screen it was opened from
 * as its return trip, and leaving it by one step back brings that screen to the front again.
 */

export type TabKey = 'explore' | 'bookings' | 'teams' | 'messages' | 'profile'

type ScreenListeners = Extract<
  NonNullable<ComponentProps<typeof Stack>['screenListeners']>,
  (...args: never[]) => unknown
>

/** Where a step back from a screen leads: both by the keys of their routes. */
const trips = new Map<string, string>()
/** Called when that may have changed, for the arrows that say where they lead. */
const arrows = new Set<() => void>()
/** The screen in front, or the last one that was, by its key. */
let lastFocus: string | null = null
/** The trip of a screen that was replaced, waiting for the one that took its place. */
let handOver: { tab: TabKey; trip: string } | null = null
/** The next new screen is to have no return trip. */
let fresh = false

/** A press on a tab is a new start: from then on, back stays within the tab. */
function cancelReturnTrips() {
  trips.clear()
  handOver = null
  drawArrows()
}

/** Pressed once more, a tab leads to its home. By itself it can only close what lies above that. */
export function tabPressed(isInFront: boolean) {
  cancelReturnTrips()
  if (isInFront) makeRoomForHome()
  else lastFocus = null
}

const oneStepBack = ({ type, payload }: Action) =>
  type === 'GO_BACK' || (type === 'POP' && ((payload as { count?: number })?.count ?? 1) === 1)

/** Closes what has been opened above a screen, in its own stack and around that. */
function uncover(key: string) {
  let inner = key
  for (const navigator of around(key)) {
    const at = navigator.routes.findIndex(({ key, state }) => (state?.key ?? key) === inner)
    const above = navigator.type === 'stack' ? navigator.routes.slice(at + 1) : []
    for (const route of above) trips.delete(route.key ?? '')
    if (above.length) {
      const payload = { count: above.length }
      root?.dispatch({ type: 'POP', payload, target: navigator.key })
    }
    inner = navigator.key ?? ''
  }
}

/** The tab bar around a screen, and the tab that the screen lies in. */
function tabOf(key: string) {
  const [stack, tabs] = around(key)
  return { tabs, tab: tabs?.routes.find(({ state }) => state && state.key === stack?.key) }
}

/** Shows an open screen as it was left. Back leads from it to where people are now. */
export function bringToFront(key: string) {
  uncover(key)
  const { tabs, tab } = tabOf(key)
  if (tab) root?.dispatch({ type: 'JUMP_TO', payload: { name: tab.name }, target: tabs?.key })
}

/**
 * Shows another screen of the same kind in place of an open one, and gives true. Not where that one
 * lies below others, or people still come back to it.
 */
export function takePlaceOf(key: string, params: object): boolean {
  const [stack] = around(key)
  const open = stack?.routes.at(-1)
  if (open?.key !== key || [...trips.values()].includes(key)) return false
  if (root?.getCurrentRoute()?.key !== key) {
    // Back leads to where people are now, not to where they were when it was opened.
    trips.delete(key)
    bringToFront(key)
  }
  root?.dispatch({ type: 'REPLACE', payload: { name: open.name, params }, target: stack?.key })
  return true
}

/** Leads back to the screen that people came from. */
function returnTo(key: string) {
  uncover(key)
  const { tabs, tab } = tabOf(key)
  if (!tabs || !tab) return
  lastFocus = null
  // A browser's own history follows only a step back, which a phone would count against the next
  // one: that would leave the app.
  const before = tabs.history?.at(-2) as { key?: string } | undefined
  root?.dispatch(
    Platform.OS === 'web' && before?.key === tab.key
      ? { type: 'GO_BACK', target: tabs.key }
      : { type: 'JUMP_TO', payload: { name: tab.name }, target: tabs.key },
  )
}

/** Whether the tab bar was led on from that screen's tab, and not back past it. */
function cameFrom(key: string): boolean {
  const { tabs, tab } = tabOf(key)
  const before = tabs?.history?.at(-2) as { key?: string } | undefined
  return tab !== undefined && tab.key === before?.key
}

/** Given to every screen of a tab's stack. */
export const returnTripListeners =
  (tab: TabKey): ScreenListeners =>
  ({ route: { key, name }, navigation }) => ({
    focus: () => {
      const { routes, routeNames } = navigation.getState()
      const isHome = routes[0]?.key === key && name === routeNames[0]
      if (handOver?.tab === tab) {
        trips.set(key, handOver.trip)
        handOver = null
      } else if (!fresh && !isHome && !trips.has(key) && lastFocus && cameFrom(lastFocus)) {
        trips.set(key, lastFocus)
      }
      fresh = false
      lastFocus = key
      drawArrows()
    },

    beforeRemove: ({ data: { action } }) => {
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
 * by the tab's home, or the finished form would still be there on the next visit. Gives its trip.
 */
function makeRoomForHome(): string | undefined {
  const current = root?.getCurrentRoute()
  const [stack, tabs] = around(current?.key ?? '')
  const home = stack?.routeNames?.[0]
  if (!home || tabs?.type !== 'tab' || stack?.routes.length !== 1 || current?.name === home) return
  const trip = trips.get(current?.key ?? '')
  trips.delete(current?.key ?? '')
  root?.dispatch({ type: 'REPLACE', payload: { name: home }, target: stack.key })
  return trip
}

function drawArrows() {
  for (const draw of arrows) draw()
}

function watchTrips(draw: () => void) {
  arrows.add(draw)
  return () => void arrows.delete(draw)
}

/** Whether people came to a screen from another tab, which back leads to. */
export const useHasTrip = (key: string) => useSyncExternalStore(watchTrips, () => trips.has(key))

/** For screens that are done: a form sent, a code scanned. */
export function safeBack(fallback: Href = '/') {
  const trip = makeRoomForHome()
  if (trip && !cameFrom(trip)) returnTo(trip)
  else if (root?.canGoBack()) root.goBack()
  else router.replace(fallback)
}

/** Opens a screen from which back stays within its own tab. */
export function openFresh(to: Href) {
  fresh = true
  router.push(to)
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

/** Tests start each from nothing. */
export function forgetNavigation() {
  cancelReturnTrips()
  lastFocus = null
  fresh = false
}
