import { API_ORIGIN } from '@/core/api/config'

import type { Position } from './location'

/** Westlands, Nairobi: where people who try the app stand until the sandbox moves them. */
const HOME: Position = { lat: -1.2676, lng: 36.8108, accuracyM: 20 }

export const mayLocate = async () => true
export const askToLocate = async () => true

export async function currentPosition(): Promise<Position> {
  try {
    const reply = await fetch(`${API_ORIGIN}/sandbox/position`)
    if (!reply.ok) return HOME
    const { lat, lng, accuracy } = (await reply.json()) as {
      lat: number
      lng: number
      accuracy?: number
    }
    return { lat, lng, accuracyM: accuracy }
  } catch {
    return HOME
  }
}

export const lastPosition = (): Promise<Position | null> => currentPosition()
