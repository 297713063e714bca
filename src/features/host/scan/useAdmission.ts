import { useMutation } from '@tanstack/react-query'
import { useRef } from 'react'

import { api, ApiError } from '@/core/api/client'
import type { BookingScan } from '@/core/api/records/booking'
import { haptics } from '@/core/device/haptics'
import { ErrorForPeople } from '@/core/errorForPeople'
import { decodeQr } from '@/rules'

import { useGatePosition } from './useGatePosition'

/** A camera that sees a code reads it many times a second. */
const OUT_OF_VIEW_MS = 2000

/** The same for all codes of a booking, which change every half minute. */
const bookingOf = (code: string) => decodeQr(code)?.bookingId ?? code

/** Asks the server about each code that the camera reads, one at a time. */
export function useAdmission() {
  const position = useGatePosition()
  /** Whose answer got lost on the way: they may be in already. */
  const unanswered = useRef<string>(undefined)

  const explain = (failure: unknown, booking: string) => {
    if (!(failure instanceof ApiError)) return failure
    const mayBeIn = unanswered.current === booking
    unanswered.current = failure.status === 0 ? booking : undefined
    if (failure.code === 'WRONG_LOCATION') position.readAgain()
    if (failure.code === 'ALREADY_CHECKED_IN' && mayBeIn) {
      return new ErrorForPeople(
        'Already checked in. That may have been your last scan, whose answer got lost.',
      )
    }
    return failure
  }

  const admission = useMutation({
    mutationFn: async (code: string) => {
      const here = await position.get()
      // An answer that is cut short still says that it went well; only the name is missing then.
      return api<BookingScan>('POST', '/qr/scan', {
        qr_data: code,
        location: here && { lat: here.lat, lng: here.lng, accuracy_m: here.accuracyM },
      }).catch((failure: unknown) => {
        throw explain(failure, bookingOf(code))
      })
    },
    onSuccess: haptics.success,
    onError: haptics.error,
  })

  // A code in view is read many times before the verdict is drawn. From the first reading on no
  // other one counts, until the verdict has been put away.
  const taken = useRef(false)
  /** Who was let in last. While their code is still in view, it would only be refused as used. */
  const admitted = useRef({ booking: '', seenAt: 0 })

  const read = (code: string) => {
    if (taken.current) return
    const { booking, seenAt } = admitted.current
    if (bookingOf(code) === booking && Date.now() - seenAt < OUT_OF_VIEW_MS) {
      admitted.current.seenAt = Date.now()
      return
    }
    taken.current = true
    admission.mutate(code)
  }

  const scanAgain = () => {
    taken.current = false
    const booking = admission.isSuccess ? bookingOf(admission.variables) : ''
    admitted.current = { booking, seenAt: Date.now() }
    admission.reset()
  }

  return { admission, read, scanAgain }
}
