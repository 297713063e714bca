import { askForExactPlace, askToLocate, currentPosition } from '@/core/device/location'
import { ErrorForPeople } from '@/core/errorForPeople'

/** Indoors a phone may never find itself. */
const FIX_TIMEOUT_MS = 20_000

/** Where the phone is, as check-ins send it. `refused` is for people who keep that to themselves. */
export async function whereIAm(refused: string) {
  if (!(await askToLocate())) throw new ErrorForPeople(refused)
  if (!(await askForExactPlace())) {
    throw new ErrorForPeople('Check-in needs your precise location.')
  }
  const here = await currentPosition({ isWanted: true, timeoutMs: FIX_TIMEOUT_MS })
  return { lat: here.lat, lng: here.lng, accuracy_m: here.accuracyM }
}
