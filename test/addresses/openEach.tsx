import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { act, renderRouter } from 'expo-router/testing-library'

import { secureStorage } from '@/core/device/secureStorage'
import { newcomer } from '@/features/welcome/handedOver'
import { personId } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'

import { useSandbox } from '../sandboxConnection'

const APP = join(__dirname, '../../src/app')
const SOME_ID = '0b7e6a52-3f0c-4f6e-9d6c-2f1f5f0f7a11'

const routes = readdirSync(APP, { recursive: true, encoding: 'utf8' })
  .filter((file) => file.endsWith('.tsx') && !file.endsWith('_layout.tsx'))
  .map((file) => file.slice(0, -'.tsx'.length).replace(/\/?index$/, ''))
  // Some only send people on, and no address is that of the page for wrong ones.
  .filter((route) => !['', '(tabs)/(teams)/wall', 'invite/[code]', '+not-found'].includes(route))

/** "(tabs)/(explore)/listing/[id]" answers "/listing/0b7e…". */
const addressOf = (route: string) =>
  `/${route.replace(/\((?!auth)\w+\)\/?/g, '').replace(/\[\w+\]/g, SOME_ID)}`

/** A review that isn't told when leads to the place. */
const SOME_TIME =
  '?start=2027-01-09T10:00Z&end=2027-01-09T12:00Z&checkIn=2027-01-09&checkOut=2027-01-11'

/** The tabs with so many addresses that they have a test file to themselves. */
const LARGE_TABS = ['(tabs)/(explore)', '(tabs)/(teams)', '(tabs)/(profile)'] as const

const sandbox = createSandbox()

/** Signing in and up is for those who aren't signed in: others are led home from there. */
async function arriveAs(route: string) {
  newcomer.set(
    route.endsWith('google-phone')
      ? { token: 'new', email: 'new@example.com', inviteCode: '' }
      : null,
  )
  const renter = sandbox.world.people.get(personId('renter'))
  if (!renter || route.startsWith('(auth)')) await secureStorage.remove('zuvo.auth.token')
  else await secureStorage.set('zuvo.auth.token', sandbox.tokenOf(renter))
}

/**
 * Opens each address of a tab, or of all that is in no large one, with its real screen. A name goes
 * before an id: "/adventure/new" is the form for a new one.
 */
export function openEach(part: (typeof LARGE_TABS)[number] | 'the rest') {
  // The first one loads the whole app.
  jest.setTimeout(60_000)
  beforeAll(() => useSandbox(sandbox))

  const tabOf = (route: string) => LARGE_TABS.find((tab) => route.startsWith(tab)) ?? 'the rest'
  const wanted = routes.filter((route) => tabOf(route) === part)
  it.each(wanted.map((route) => [addressOf(route), route]))(
    '%s opens %s',
    async (address, route) => {
      await arriveAs(route)
      const app = renderRouter(APP, { initialUrl: address + SOME_TIME })
      await act(() => jest.advanceTimersByTimeAsync(500))
      expect(app.getSegments().join('/')).toBe(route)
    },
  )
}
