import { exactPosition } from '@/core/device/exactPosition'

/** Indoors a phone may never find itself. */
const FIX_TIMEOUT_MS = 20_000

/** Where the phone is, as check-ins send it. `refused` is for people who keep that to themselves. */
export async function whereIAm(refused: string) {
  const here = await exactPosition(refused, FIX_TIMEOUT_MS)
  return { lat: here.lat, lng: here.lng, accuracy_m: here.accuracyM }
}
