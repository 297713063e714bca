import type { PostHog } from 'posthog-react-native'

import { storage } from '@/core/device/storage'
import { plainPath } from '@/core/plainPath'
import { ANALYTICS_HOST, ANALYTICS_KEY } from '@/core/settings'

type Value = string | number | boolean | null | undefined
type Properties = Record<string, Value>
type Note = (client: PostHog) => void

const OPT_OUT_KEY = 'zuvo.analytics.optout'
const MAX_TEXT = 80

/** The privacy screen shows its switch only where analytics is part of the app. */
export const analyticsAvailable = true

/** Notes taken before it is known whether anybody may have them. Null from then on. */
let waiting: Note[] | null = ANALYTICS_KEY ? [] : null
/** What gets the notes. Null before the start, and for people who have opted out. */
let client: PostHog | null = null
let loading: Promise<PostHog> | undefined
/** What was chosen in this run, whether or not it could be written down. */
let chosen: boolean | undefined

function note(take: Note) {
  if (client) take(client)
  else waiting?.push(take)
}

async function load() {
  const { PostHog } = await import('posthog-react-native')
  return new PostHog(ANALYTICS_KEY, {
    host: ANALYTICS_HOST || undefined,
    captureAppLifecycleEvents: true,
    enableSessionReplay: false,
    persistence: 'file',
    // Nothing here uses them, and each question for them would name the person.
    disableRemoteFeatureFlags: true,
    disableSurveys: true,
    // The library tells by which link the app was opened, and an invitation's opens an account.
    before_send: (event) => {
      delete event.properties?.url
      return event
    },
  })
}

/**
 * Loads the analytics client, once the first screen is drawn. For people who have opted out it is
 * never loaded, so that nothing at all leaves their phone.
 */
export async function startAnalytics(): Promise<void> {
  if (!ANALYTICS_KEY || client) return
  const isWanted = async () => !(await analyticsOptedOut())
  const loaded = (await isWanted()) ? await (loading ??= load()) : null
  if (loaded && (await isWanted())) {
    await loaded.optIn()
    client = loaded
    for (const take of waiting ?? [whoItIs]) take(loaded)
  }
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

export const trackScreen = (path: string) => note((posthog) => void posthog.screen(plainPath(path)))

let whoItIs: Note = (posthog) => posthog.reset()

/** Ties what follows to a person; without one, to nobody. */
export function identify(userId?: string, properties: Properties = {}) {
  whoItIs = (posthog) =>
    userId ? posthog.identify(userId, withinLimits(properties)) : posthog.reset()
  note(whoItIs)
}

export const analyticsOptedOut = async () =>
  chosen ?? (await storage.get(OPT_OUT_KEY).catch(() => null)) === '1'

export async function setAnalyticsOptOut(off: boolean): Promise<void> {
  chosen = off
  await storage.set(OPT_OUT_KEY, off ? '1' : '0').catch(() => {})
  if (!off) return startAnalytics()
  const last = client
  client = null
  // It forgets the person first, since forgetting later would undo the choice.
  last?.reset()
  await last?.optOut()
}
