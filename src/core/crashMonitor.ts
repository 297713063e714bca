import { withPlainPaths } from '@/core/plainPath'
import { CRASH_MONITOR_DSN } from '@/core/settings'

type Handler = (error: unknown, isFatal?: boolean) => void
type ErrorUtils = { getGlobalHandler: () => Handler; setGlobalHandler: (handler: Handler) => void }

/** Errors of the first moments, before the monitor itself is loaded. */
const early: unknown[] = []
let restoreHandler = () => {}
let report = (error: unknown) => void early.push(error)

/** For errors that the app has caught, and gone on from. */
export function reportError(error: unknown) {
  if (CRASH_MONITOR_DSN) report(error)
}

/** Notes crashes from the very start, at no cost to it. */
export function noteCrashes() {
  const errors = (globalThis as { ErrorUtils?: ErrorUtils }).ErrorUtils
  if (!CRASH_MONITOR_DSN || !errors) return
  const usual = errors.getGlobalHandler()
  errors.setGlobalHandler((error, isFatal) => {
    early.push(error)
    usual(error, isFatal)
  })
  restoreHandler = () => errors.setGlobalHandler(usual)
}

/** What in a report speaks of the app's own files, and of the monitor. */
const OF_CODE = ['stacktrace', 'debug_meta', 'sdk', 'sdkProcessingMetadata']

/** The same without the positions, search words and tokens that stand in addresses. */
function plain<Part>(part: Part): Part {
  if (typeof part === 'string') return withPlainPaths(part) as Part
  if (Array.isArray(part)) return part.map(plain) as Part
  if (part === null || typeof part !== 'object') return part
  const entries = Object.entries(part).map(([name, value]: [string, unknown]) => [
    name,
    OF_CODE.includes(name) ? value : plain(value),
  ])
  return Object.fromEntries(entries) as Part
}

/** Loads the crash monitor, once the first screen is drawn, and hands over what was noted. */
export async function startCrashMonitor(): Promise<void> {
  if (!CRASH_MONITOR_DSN) return
  const monitor = await import('@sentry/react-native')
  restoreHandler()
  monitor.init({
    dsn: CRASH_MONITOR_DSN,
    // These go to the phone's own part of the monitor as well, which reports crashes without asking.
    // What was written to the console can be anything, and its text says enough.
    beforeBreadcrumb: ({ data, ...crumb }) =>
      plain(crumb.category === 'console' ? crumb : { ...crumb, data }),
    beforeSend: plain,
    beforeSendTransaction: plain,
  })
  report = (error) => void monitor.captureException(error)
  early.splice(0).forEach(report)
}
