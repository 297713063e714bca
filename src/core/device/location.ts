import * as Location from 'expo-location'

import { inTime } from '@/core/api/client'
import { ErrorForPeople } from '@/core/errorForPeople'

import { openAppSettings } from './links'

export type Position = {
  lat: number
  lng: number
  /** The radius within which the person is, in metres. Left out when the phone doesn't tell. */
  accuracyM?: number
}

type CurrentOptions = {
  /** "high" finds a door, "balanced" a block of houses, sooner and with less power. */
  accuracy?: 'balanced' | 'high'
  timeoutMs?: number
}

const toPosition = ({ coords }: Location.LocationObject): Position => ({
  lat: coords.latitude,
  lng: coords.longitude,
  accuracyM: coords.accuracy ?? undefined,
})

/** Whether the app may read the position while it is open. Asks nobody. */
export const mayLocate = async () => (await Location.getForegroundPermissionsAsync()).granted

/** Asks the person for it, unless they have answered for good. */
export const askToLocate = async () => (await Location.requestForegroundPermissionsAsync()).granted

/** For people who need it: whoever has refused it for good is led to the phone's settings. */
export async function turnOnLocation(): Promise<boolean> {
  const { granted, canAskAgain } = await Location.getForegroundPermissionsAsync()
  if (granted || canAskAgain) return granted || askToLocate()
  await openAppSettings()
  return false
}

/** What the phone still knows, at once; null when that is nothing, or older than `maxAgeMs`. */
export async function lastPosition(maxAgeMs?: number): Promise<Position | null> {
  const known = await Location.getLastKnownPositionAsync({ maxAge: maxAgeMs })
  return known && toPosition(known)
}

/** A fresh reading. It can take long indoors: with `timeoutMs` it fails after that time. */
export async function currentPosition({
  accuracy = 'balanced',
  timeoutMs,
}: CurrentOptions = {}): Promise<Position> {
  const reading = Location.getCurrentPositionAsync({
    accuracy: accuracy === 'high' ? Location.Accuracy.High : Location.Accuracy.Balanced,
  })
  try {
    return toPosition(await (timeoutMs === undefined ? reading : inTime(reading, timeoutMs)))
  } catch {
    throw new ErrorForPeople('Could not get your location.')
  }
}
