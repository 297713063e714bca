import { act } from '@testing-library/react-native'
import { Linking } from 'react-native'

type Analytics = typeof import('./analytics')

/** All that has left the phone: addresses and what was sent there. */
let sent: string[] = []

beforeEach(() => {
  jest.useFakeTimers()
  sent = []
  process.env.EXPO_PUBLIC_POSTHOG_KEY = 'phc_test'
  globalThis.fetch = async (input, init) => {
    sent.push(`${String(input)} ${String(init?.body ?? '')}`)
    return Response.json({ status: 1, hasFeatureFlags: true, supportedCompression: [] })
  }
})
afterEach(() => jest.useRealTimers())

/** The app as it is after a restart, with its first screen drawn. */
async function start(): Promise<Analytics> {
  let analytics = {} as Analytics
  jest.isolateModules(() => {
    analytics = jest.requireActual<Analytics>('./analytics')
  })
  await analytics.startAnalytics()
  return analytics
}

const minutePasses = () => act(() => jest.advanceTimersByTimeAsync(60_000))

test('nobody learns by which invitation the app was opened', async () => {
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue('zuvo://join/secret')
  const { trackScreen } = await start()
  trackScreen('/join/secret')
  await minutePasses()
  expect(sent.join()).toContain('Application Opened')
  expect(sent.join()).not.toContain('secret')
})

test('whoever opts out isn’t heard of again, after signing out and restarts either', async () => {
  const first = await start()
  first.identify('asha')
  await minutePasses()
  expect(sent.join()).toContain('asha')
  expect(sent.join()).not.toContain('/flags')

  sent = []
  await first.setAnalyticsOptOut(true)
  first.identify()
  first.identify('brian')
  first.track('search')
  await minutePasses()
  const second = await start()
  second.identify('brian')
  second.track('search')
  await minutePasses()
  expect(sent).toEqual([])

  await second.setAnalyticsOptOut(false)
  second.track('saved')
  await minutePasses()
  expect(sent.join()).toContain('"distinct_id":"brian","event":"saved"')
})
