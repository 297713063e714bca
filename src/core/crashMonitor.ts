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

/** Loads the crash monitor, once the first screen is drawn, and hands over what was noted. */
export async function startCrashMonitor(): Promise<void> {
  if (!CRASH_MONITOR_DSN) return
  const monitor = await import('@sentry/react-native')
  restoreHandler()
  monitor.init({ dsn: CRASH_MONITOR_DSN })
  report = (error) => void monitor.captureException(error)
  early.splice(0).forEach(report)
}
