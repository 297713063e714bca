import { router, type Href } from 'expo-router'

import { around, root, targetOf, type Navigator, type Route } from './openScreens'
import { bringToFront } from './returnTrips'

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

/**
 * The open screen at an address, so that no second copy is laid over it: the one in front, the top
 * one of a tab, or a tab's home. Others stay covered, since a half-written form may lie above them.
 */
function openAt(path: string, main?: Navigator): Route | undefined {
  const tabs = main?.routes.find(({ name }) => name === '(tabs)')?.state?.routes ?? []
  const homes = tabs.flatMap(({ state }) =>
    state?.routes[0]?.name === state?.routeNames?.[0] ? (state?.routes[0] ?? []) : [],
  )
  return [root?.getCurrentRoute(), ...tabs.map(({ state }) => state?.routes.at(-1)), ...homes].find(
    (route) => route && addressOf(targetOf(route) as Href).path === path,
  )
}

/**
 * Opens an address from anywhere, also from a screen above the tabs (a chat, a scanner). There, an
 * ordinary push of an address within a tab would start a second tab bar; this closes the screen.
 */
export function openInTabs(to: Href) {
  const main = around(root?.getCurrentRoute()?.key ?? '').find(({ routeNames }) =>
    routeNames?.includes('(tabs)'),
  )
  const { path, params } = addressOf(to)
  const open = openAt(path, main)
  if (open?.key) {
    bringToFront(open.key)
    router.setParams(params)
    return
  }
  const isAboveTabs = main?.routeNames?.some((name) =>
    new RegExp(`^/${name.replace(/\[\w+\]/g, '[^/]+')}$`).test(path),
  )
  const tabsInFront = main?.routes[main.index ?? 0]?.name === '(tabs)'
  if (tabsInFront || isAboveTabs) router.push(to)
  else router.dismissTo(to)
}

/** Opens what a notification leads to. Only the app's own addresses count: "//" is another host's. */
export function openNotice(address: string) {
  if (/^\/(?!\/)/.test(address)) openInTabs(address as Href)
}
