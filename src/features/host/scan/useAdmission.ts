import { api, ApiError } from '@/core/api/client'
import type { BookingScan } from '@/core/api/records/booking'
import { haptics } from '@/core/device/haptics'
import { useCodeCheck } from '@/core/device/useCodeCheck'
import { ErrorForPeople } from '@/core/errorForPeople'
import { decodeQr } from '@/rules'

import { useGatePosition } from './useGatePosition'

/** The same for all codes of a booking, which change every half minute. */
const bookingOf = (code: string) => decodeQr(code)?.bookingId ?? code

/** Asks the server about each code that the camera reads, and where the gate is. */
export function useAdmission() {
  const position = useGatePosition()

  const explain = (failure: unknown, wasLost: boolean) => {
    if (!(failure instanceof ApiError)) return failure
    if (failure.code === 'WRONG_LOCATION') position.readAgain()
    if (failure.code === 'ALREADY_CHECKED_IN' && wasLost) {
      return new ErrorForPeople(
        'Already checked in. That may have been your last scan, whose answer got lost.',
      )
    }
    return failure
  }

  return useCodeCheck({
    ask: async (code, wasLost) => {
      const here = await position.get()
      // An answer that is cut short still says that it went well; only the name is missing then.
      return api<BookingScan>('POST', '/qr/scan', {
        qr_data: code,
        location: here && { lat: here.lat, lng: here.lng, accuracy_m: here.accuracyM },
      }).catch((failure: unknown) => {
        throw explain(failure, wasLost)
      })
    },
    idOf: bookingOf,
    onSuccess: haptics.success,
    onError: haptics.error,
  })
}
