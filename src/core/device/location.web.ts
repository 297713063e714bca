import { API_ORIGIN } from '@/core/api/config'
import { ErrorForPeople } from '@/core/errorForPeople'

import type { Position } from './location'

/** Westlands, Nairobi: where people who try the app stand until the sandbox moves them. */
const HOME: Position = { lat: -1.2676, lng: 36.8108, accuracyM: 20 }

/** Where the sandbox says that the app is; null when it has the phone refuse. */
async function read(): Promise<Position | null> {
  try {
    const reply = await fetch(`${API_ORIGIN}/sandbox/position`)
    if (!reply.ok) return HOME
    const { lat, lng, accuracy, refused } = (await reply.json()) as {
      lat: number
      lng: number
      accuracy?: number
      refused?: boolean
    }
    return refused ? null : { lat, lng, accuracyM: accuracy }
  } catch {
    return HOME
  }
}

export const mayLocate = async () => (await read()) !== null
export const askToLocate = mayLocate
export const turnOnLocation = mayLocate
export const askForExactPlace = async () => true
export const lastPosition = read

export async function currentPosition(): Promise<Position> {
  const here = await read()
  if (!here) throw new ErrorForPeople('Could not get your location.')
  return here
}
