import { readdirSync } from 'node:fs'
import { join, sep } from 'node:path'
import { screen } from '@testing-library/react-native'
import { renderRouter } from 'expo-router/testing-library'
import { createElement, type ComponentType } from 'react'

import type { TestSandbox } from '../sandboxConnection'

/* Phones that run the whole app, with all its own routes, and can end it at any moment. */

const SRC = join(__dirname, '../../src')
const APP = join(SRC, 'app')
const RULES = join(SRC, 'rules') + sep

const TOKEN = 'zuvo.auth.token'

/** A phone, by what it keeps while the app is closed. */
export type Phone = { plain: Map<string, string>; secure: Map<string, string> }

/** With somebody signed in. */
export const phoneWith = (token: string): Phone => ({
  plain: new Map(),
  secure: new Map([[TOKEN, token]]),
})

/** Whoever is signed in there. */
export const tokenOn = ({ secure }: Phone) => secure.get(TOKEN)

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
export function startApp(address: string, phone: Phone, sandbox: TestSandbox) {
  endApp()
  forgetApp()
  const secure = storageIn(phone.secure)
  jest.doMock('@react-native-async-storage/async-storage', () => storageIn(phone.plain))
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
