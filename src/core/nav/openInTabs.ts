import { router, type Href } from 'expo-router'

import { around, root, targetOf, type Route } from './openScreens'
import { bringToFront, takePlaceOf } from './returnTrips'

/** "/(tabs)/(bookings)/booking/7" is "/booking/7": the server may name the app's folders too. */
const withoutGroups = (path: string) => path.replace(/\/\([^/]+\)(?=\/|$)/g, '') || '/'

/** "/booking/7", however it was put; what follows a question mark apart. */
function addressOf(to: Href): { path: string; params: Record<string, string> } {
  if (typeof to === 'string') {
    const [path = '', query] = to.split('?')
    return { path: withoutGroups(path), params: Object.fromEntries(new URLSearchParams(query)) }
  }
  const params: Record<string, string> = { ...(to.params as object) }
  const path = withoutGroups(to.pathname).replace(/\[(\w+)\]/g, (_, name: string) => {
    const { [name]: value = '' } = params
    delete params[name]
    return value
  })
  return { path, params }
}

const isAt = (path: string) => (route?: Route) =>
  route !== undefined && addressOf(targetOf(route) as Href).path === path

/** The stack that has the tab bar, and what lies above it. */
const mainStack = () =>
  around(root?.getCurrentRoute()?.key ?? '').find(({ routeNames }) =>
    routeNames?.includes('(tabs)'),
  )

function areTabsInFront(): boolean {
  const { routes = [], index = 0 } = mainStack() ?? {}
  return routes[index]?.name === '(tabs)'
}

/**
 * The open screen at an address, so that no second copy is laid over it: the one in front, the top
 * one of a tab, or a tab's home. Others stay covered, since a half-written form may lie above them.
 */
function openAt(path: string): Route | undefined {
  const tabs = mainStack()?.routes.find(({ name }) => name === '(tabs)')?.state?.routes ?? []
  const homes = tabs.flatMap(({ state }) =>
    state?.routes[0]?.name === state?.routeNames?.[0] ? (state?.routes[0] ?? []) : [],
  )
  return [root?.getCurrentRoute(), ...tabs.map(({ state }) => state?.routes.at(-1)), ...homes].find(
    isAt(path),
  )
}

/** Shows what is open at an address already. False when nothing is. */
function showOpen(to: Href): boolean {
  const { path, params } = addressOf(to)
  const open = openAt(path)
  if (!open?.key) return false
  bringToFront(open.key)
  router.setParams(params)
  return true
}

function openNew(to: Href) {
  const { path } = addressOf(to)
  const isAboveTabs = mainStack()?.routeNames?.some((name) =>
    new RegExp(`^/${name.replace(/\[\w+\]/g, '[^/]+')}$`).test(path),
  )
  if (areTabsInFront() || isAboveTabs) router.push(to)
  else router.dismissTo(to)
}

/**
 * Opens an address from anywhere, also from a screen above the tabs (a chat, a scanner). There, an
 * ordinary push of an address within a tab would start a second tab bar; this closes the screen.
 */
export function openInTabs(to: Href) {
  if (!showOpen(to)) openNew(to)
}

/** The booking that a notice has opened last, by the key of its screen. */
let lastNoticed = ''

function rememberNoticed(path: string) {
  const stop = root?.addListener('state', () => {
    const inFront = root?.getCurrentRoute()
    if (!isAt(path)(inFront)) return
    lastNoticed = inFront?.key ?? ''
    stop?.()
  })
}

/**
 * Opens what a notification leads to. Only the app's own addresses count: "//" is another host's.
 *
 * A booking takes the place of the one that the last notice has opened. Whoever follows the news of a
 * day would otherwise leave a page behind with each, and have to go back through them all.
 */
export function openNotice(address: string) {
  if (!/^\/(?!\/)/.test(address)) return
  const to = address as Href
  if (showOpen(to)) return
  const { path, params } = addressOf(to)
  const [, id] = /^\/booking\/([^/]+)$/.exec(path) ?? []
  if (id) rememberNoticed(path)
  const isInPlace = id && areTabsInFront() && takePlaceOf(lastNoticed, { ...params, id })
  if (!isInPlace) openNew(to)
}
