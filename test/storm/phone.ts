import { screen } from '@testing-library/react-native'
import { renderRouter } from 'expo-router/testing-library'
import { readdirSync } from 'node:fs'
import { join, sep } from 'node:path'
import { createElement, type ComponentType } from 'react'
import type { ReactTestRendererJSON } from 'react-test-renderer'

import type { Person } from '@sandbox/world'

import { asRead } from '../asRead'
import type { TestSandbox } from '../sandboxConnection'

/* Phones that run the whole app, with all its own routes, and can end it at any moment. */

const SRC = join(__dirname, '../../src')
const APP = join(SRC, 'app')
const RULES = join(SRC, 'rules') + sep

/** What a phone keeps while the app is closed. */
export type Memory = { plain: Map<string, string>; secure: Map<string, string> }

export const emptyMemory = (): Memory => ({ plain: new Map(), secure: new Map() })

const isApp = (path: string) =>
  (path.startsWith(SRC) && !path.startsWith(RULES)) || path.startsWith(join(__dirname, '..'))

const kept = new Set<string>()

/**
 * Forgets whatever the app's modules remember. Packages, which take seconds to load, the rules and
 * the sandbox stay as they are.
 */
function forgetApp() {
  for (const path of Object.keys(require.cache)) {
    if (kept.has(path) || isApp(path)) continue
    // eslint-disable-next-line @typescript-eslint/no-require-imports -- the mock, where there is one
    const loaded: unknown = require(path)
    kept.add(path)
    jest.doMock(path, () => loaded)
  }
  jest.resetModules()
}

/** Each screen is loaded when it is first opened. */
function routesOfApp() {
  const load = (file: string) =>
    jest.requireActual<{ default: ComponentType }>(join(APP, file)).default
  const routes: Record<string, ComponentType> = {}
  for (const file of readdirSync(APP, { recursive: true, encoding: 'utf8' })) {
    if (!file.endsWith('.tsx')) continue
    const isLayout = file.endsWith('_layout.tsx')
    routes[file.slice(0, -4)] = isLayout ? load(file) : (props) => createElement(load(file), props)
  }
  return routes
}

const storageIn = (memory: Map<string, string>) => ({
  getItem: async (key: string) => memory.get(key) ?? null,
  setItem: async (key: string, text: string) => void memory.set(key, text),
  removeItem: async (key: string) => void memory.delete(key),
})

/**
 * Starts the app at an address, and gives a way to ask where it is. Whatever ran before is over, and
 * so is all that it waited for.
 */
export function startApp(
  address: string,
  { memory, sandbox, person }: { memory: Memory; sandbox: TestSandbox; person: Person },
) {
  endApp()
  forgetApp()
  memory.secure.set('zuvo.auth.token', sandbox.tokenOf(person))
  const secure = storageIn(memory.secure)
  jest.doMock('@react-native-async-storage/async-storage', () => storageIn(memory.plain))
  jest.doMock('expo-secure-store', () => ({
    getItemAsync: secure.getItem,
    setItemAsync: secure.setItem,
    deleteItemAsync: secure.removeItem,
  }))
  jest
    .requireActual<typeof import('../sandboxConnection')>('../sandboxConnection')
    .useSandbox(sandbox)
  const { getPathnameWithParams } = renderRouter(routesOfApp(), { initialUrl: address })
  return getPathnameWithParams
}

export function endApp() {
  if (screen.isDetached ?? false) return
  screen.unmount()
  // Clearing the timers sets the clock back to where it began.
  const now = Date.now()
  jest.clearAllTimers()
  jest.setSystemTime(now)
}

// What is on the screen

type Node = ReactTestRendererJSON | string

/** Where a finger taps. */
export type Spot = { pageX: number; pageY: number }
type Tap = { nativeEvent: Spot & { timestamp: number } }

export type Button = { name: string; tap: (tap: Tap) => void }

const BUTTONS = ['button', 'radio', 'checkbox']

export type Seen = { texts: string[]; buttons: Button[]; isLoading: boolean }

const textOf = (node: Node): string =>
  typeof node === 'string' ? asRead(node) : (node.children ?? []).map(textOf).join('')

/** What lies open before the person: no screen behind it, and nothing behind a question. */
export function look(): Seen {
  const seen: Seen = { texts: [], buttons: [], isLoading: false }
  const visit = (node: Node) => {
    if (typeof node === 'string') return
    const { type, props, children } = node
    if (props['aria-hidden'] === true) return
    if (type === 'Modal') Object.assign(seen, { buttons: [], isLoading: false })
    if (type === 'ActivityIndicator') seen.isLoading = true
    if (type === 'Text') seen.texts.push(textOf(node))
    const { onClick, accessibilityLabel, accessibilityState = {} } = props
    const { disabled, selected, checked } = accessibilityState
    const isButton = BUTTONS.includes(props.role ?? props.accessibilityRole)
    if (isButton && onClick && !disabled && !selected && !checked) {
      seen.buttons.push({ name: accessibilityLabel ?? textOf(node), tap: onClick })
    }
    children?.forEach(visit)
  }
  const drawn = screen.toJSON()
  for (const node of Array.isArray(drawn) ? drawn : [drawn]) if (node) visit(node)
  return seen
}
