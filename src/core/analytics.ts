import type { PostHog } from 'posthog-react-native'

import { storage } from '@/core/device/storage'
import { ANALYTICS_HOST, ANALYTICS_KEY } from '@/core/settings'

type Value = string | number | boolean | null | undefined
type Properties = Record<string, Value>
type Note = (client: PostHog) => void

const OPT_OUT_KEY = 'zuvo.analytics.optout'
const MAX_TEXT = 80

/** The privacy screen shows its switch only where analytics is part of the app. */
export const analyticsAvailable = true

/** Notes taken before the client is there. Null once it is, or when this build has no analytics. */
let waiting: Note[] | null = ANALYTICS_KEY ? [] : null
let client: PostHog | null = null

function note(take: Note) {
  if (client) take(client)
  else waiting?.push(take)
}

/**
 * Loads the analytics client, once the first screen is drawn. Nothing leaves the phone before it
 * is known whether this person has opted out.
 */
export async function startAnalytics(): Promise<void> {
  if (!waiting || client) return
  const optedOut = await analyticsOptedOut()
  const { PostHog } = await import('posthog-react-native')
  client = new PostHog(ANALYTICS_KEY, {
    host: ANALYTICS_HOST || undefined,
    captureAppLifecycleEvents: true,
    enableSessionReplay: false,
    persistence: 'file',
    defaultOptIn: !optedOut,
  })
  // An earlier run may have kept the other choice in the client's own file.
  await (optedOut ? client.optOut() : client.optIn())
  for (const take of waiting ?? []) take(client)
  waiting = null
}

const withinLimits = (properties: Properties): Record<string, Exclude<Value, undefined>> =>
  Object.fromEntries(
    Object.entries(properties)
      .filter((entry): entry is [string, Exclude<Value, undefined>] => entry[1] !== undefined)
      .map(([name, value]) => [name, typeof value === 'string' ? value.slice(0, MAX_TEXT) : value]),
  )

export const track = (event: string, properties: Properties = {}) =>
  note((posthog) => posthog.capture(event, withinLimits(properties)))

const IDENTIFIER = /^([0-9a-f]{8}-[0-9a-f-]{27,}|\d+|.{25,})$/i

/** "/listing/3f2b…" is "/listing/:id". The token of an invitation opens an account: never told. */
export const screenName = (path: string) =>
  path
    .split('/')
    .map((part, index, parts) =>
      parts[index - 1] === 'join' || IDENTIFIER.test(part) ? ':id' : part,
    )
    .join('/') || '/'

export const trackScreen = (path: string) =>
  note((posthog) => void posthog.screen(screenName(path)))

/** Ties what follows to a person; without one, to nobody. */
export const identify = (userId?: string, properties: Properties = {}) =>
  note((posthog) => (userId ? posthog.identify(userId, withinLimits(properties)) : posthog.reset()))

export const analyticsOptedOut = () =>
  storage.get(OPT_OUT_KEY).then(
    (choice) => choice === '1',
    () => false,
  )

export async function setAnalyticsOptOut(off: boolean): Promise<void> {
  await storage.set(OPT_OUT_KEY, off ? '1' : '0').catch(() => {})
  await (off ? client?.optOut() : client?.optIn())
}
