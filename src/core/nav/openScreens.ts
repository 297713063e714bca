/* What is open in the whole app: stacks within a tab bar within a stack. */

/** A screen as its route and parameters: { pathname: '/booking/[id]', params: { id: '7' } }. */
export type Target = { pathname: string; params: Record<string, string> }

export type Action = { type: string; payload?: object; source?: string; target?: string }
export type Route = { key?: string; name: string; params?: object; state?: Navigator }
/** A stack or tab bar with what is open in it. */
export type Navigator = {
  key?: string
  type?: string
  index?: number
  routeNames?: string[]
  routes: Route[]
  history?: unknown[]
}

/** The navigation of the whole app. Unlike the router's own, its `goBack` takes effect at once. */
type RootNavigation = {
  canGoBack: () => boolean
  goBack: () => void
  dispatch: (action: Action) => void
  getRootState: () => Navigator | undefined
  getCurrentRoute: () => Route | undefined
  /** Calls back after each change of what is open, until the returned function is called. */
  addListener: (event: 'state', changed: () => void) => () => void
}

export let root: RootNavigation | null = null

export function setNavigation(navigation: RootNavigation | null) {
  root = navigation
}

/** The navigators around an open screen, its own stack first; none if the screen is gone. */
export function around(key: string, navigator = root?.getRootState()): Navigator[] {
  for (const route of navigator?.routes ?? []) {
    if (navigator && route.key === key) return [navigator]
    const inner = route.state ? around(key, route.state) : []
    if (navigator && inner.length) return [...inner, navigator]
  }
  return []
}

/** "family/index" is "/family"; parameters that aren't plain values are left out. */
export function targetOf({ name, params = {} }: Route): Target {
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
