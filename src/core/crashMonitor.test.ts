import { addBreadcrumb, flush } from '@sentry/react-native'

test('a crash report tells what failed, and neither where somebody is nor what they look for', async () => {
  process.env.EXPO_PUBLIC_SENTRY_DSN = 'https://key@monitor.example/1'
  const sent: string[] = []
  globalThis.fetch = async (_, init) => {
    sent.push(String(init?.body))
    return new Response()
  }
  const { reportError, startCrashMonitor } =
    jest.requireActual<typeof import('./crashMonitor')>('./crashMonitor')
  await startCrashMonitor()
  const url = 'https://api.example/v1/listings/4711?q=braids&lat=-1.2676'
  addBreadcrumb({ category: 'xhr', type: 'http', data: { method: 'GET', url, status_code: 500 } })
  const ring: { self?: object } = {}
  ring.self = ring
  addBreadcrumb({ category: 'console', message: `No answer from ${url}`, data: ring })
  reportError(new Error('No sense in the answer from /join/secret'))
  await flush()
  expect(sent.join()).toContain('No sense in the answer from /join/:id')
  expect(sent.join()).toContain('"url":"/v1/listings/:id"')
  expect(sent.join()).toContain('No answer from /v1/listings/:id')
  expect(sent.join()).not.toMatch(/secret|4711|braids|1\.2676/)
})
