import Constants from 'expo-constants'

import { storage } from '@/core/device/storage'
import { shared, useShared } from '@/core/shared'
import { APP_STORE_URLS, compareVersions } from '@/rules'

export const APP_VERSION = Constants.expoConfig?.version ?? '0.0.0'

const NUDGED_KEY = 'zuvo.update.nudged'

export const storeUrl = () => APP_STORE_URLS.android

/** The version the server asks for at least; an empty text when it only says "update". */
const requiredVersion = shared<string | null>(null)

export function markUpdateRequired(minVersion: string) {
  if (minVersion !== requiredVersion.get()) requiredVersion.set(minVersion)
}

/** Null until this build turns out to be too old; then, for the rest of the run, the version asked for. */
export const useUpdateRequired = () => useShared(requiredVersion)

const isOlderThan = (version: unknown): version is string =>
  typeof version === 'string' && version !== '' && compareVersions(APP_VERSION, version) < 0

/**
 * Asks once a launch whether this build is still good. `offerUpdate` is called at most once for
 * each newer version. Any failure leaves the app as it is: a build that is too old is still
 * stopped by the first reply that says so.
 */
export async function checkAppVersion(
  apiUrl: string,
  offerUpdate: (latestVersion: string) => void,
): Promise<void> {
  try {
    const response = await fetch(`${apiUrl}/app/version`, {
      headers: { 'x-app-version': APP_VERSION },
    })
    const { min_version, latest_version } = (await response.json()) as Record<string, unknown>
    if (isOlderThan(min_version)) return markUpdateRequired(min_version)
    if (!isOlderThan(latest_version)) return
    if ((await storage.get(NUDGED_KEY)) === latest_version) return
    await storage.set(NUDGED_KEY, latest_version)
    offerUpdate(latest_version)
  } catch {
    // No connection, or no sense in the reply.
  }
}
