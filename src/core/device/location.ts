import * as Location from 'expo-location'

import { inTime } from '@/core/api/client'
import { ErrorForPeople } from '@/core/errorForPeople'
import { isSure } from '@/core/ui/dialog'

import { openAppSettings } from './links'

export type Position = {
  lat: number
  lng: number
  /** The radius within which the person is, in metres. Left out when the phone doesn't tell. */
  accuracyM?: number
}

type CurrentOptions = {
  /**
   * Somebody has pressed for it: the reading finds a door rather than a block of houses, and Android
   * may ask them to switch location on.
   */
  isWanted?: boolean
  timeoutMs?: number
}

const toPosition = ({ coords }: Location.LocationObject): Position => ({
  lat: coords.latitude,
  lng: coords.longitude,
  accuracyM: coords.accuracy ?? undefined,
})

/** Whether the app may read the position while it is open. Asks nobody. */
export const mayLocate = async () => (await Location.getForegroundPermissionsAsync()).granted

/**
 * Asks the person for it, unless they have answered for good. Asked again, who tells roughly where they
 * are would have to say each time that it stays at that.
 */
export const askToLocate = async () =>
  (await mayLocate()) || (await Location.requestForegroundPermissionsAsync()).granted

/** For people who need it: whoever has refused it for good is led to the phone's settings. */
export async function turnOnLocation(): Promise<boolean> {
  const { granted, canAskAgain } = await Location.getForegroundPermissionsAsync()
  if (granted || canAskAgain) return (granted || (await askToLocate())) && askForExactPlace()
  await openAppSettings()
  return false
}

const isRough = ({ android }: Location.LocationPermissionResponse) => android?.accuracy === 'coarse'

/**
 * For whoever has to be found to a few metres. Android offers people to tell only roughly where they
 * are, and doesn't ask for more after the second time: then the phone's settings are the only way.
 */
export async function askForExactPlace(): Promise<boolean> {
  if (!isRough(await Location.getForegroundPermissionsAsync())) return true
  if (!isRough(await Location.requestForegroundPermissionsAsync())) return true
  const goesThere = await isSure({
    title: 'Turn on precise location',
    message:
      'ZUVO knows only roughly where you are, and this needs the exact place. In the settings, open Permissions, then Location, and turn on “Use precise location”.',
    yes: 'Open settings',
    no: 'Not now',
    harmless: true,
  })
  if (goesThere) await openAppSettings()
  return false
}

/** What the phone still knows, at once; null when that is nothing, or older than `maxAgeMs`. */
export async function lastPosition(maxAgeMs?: number): Promise<Position | null> {
  const known = await Location.getLastKnownPositionAsync({ maxAge: maxAgeMs })
  return known && toPosition(known)
}

/** A fresh reading. It can take long indoors: with `timeoutMs` it fails after that time. */
export async function currentPosition({
  isWanted = false,
  timeoutMs,
}: CurrentOptions = {}): Promise<Position> {
  const reading = Location.getCurrentPositionAsync({
    accuracy: isWanted ? Location.Accuracy.High : Location.Accuracy.Balanced,
    mayShowUserSettingsDialog: isWanted,
  })
  try {
    return toPosition(await (timeoutMs === undefined ? reading : inTime(reading, timeoutMs)))
  } catch {
    throw new ErrorForPeople('Could not get your location.')
  }
}
