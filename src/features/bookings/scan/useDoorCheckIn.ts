import { useMutation, useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'

import { api } from '@/core/api/client'
import type { ListingCheckIn } from '@/core/api/records/booking'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'

import { useDoorPosition } from './useDoorPosition'

/** Nothing was known of where they are, or only roughly. */
const LOCATION_NEEDED = ['LOCATION_REQUIRED', 'GPS_ACCURACY_TOO_LOW']

/** How the server refuses whom it has let in. */
const IS_IN = ['ALREADY_CHECKED_IN', 'ALREADY_CHECKED_IN_TODAY']

/** Sends the code at the door as it was read. The server finds the booking, and lets people in. */
export function useDoorCheckIn() {
  const client = useQueryClient()
  const position = useDoorPosition()
  /** The code whose answer got lost. It may have let them in. */
  const unanswered = useRef<string>(undefined)

  const checkIn = useMutation({
    mutationFn: async (code: string) => {
      const here = await position.get()
      const isAgain = unanswered.current === code
      unanswered.current = undefined
      try {
        return await api<ListingCheckIn>('POST', '/checkin/listing-qr', {
          qr_data: code,
          location: here && { lat: here.lat, lng: here.lng, accuracy_m: here.accuracyM },
        })
      } catch (failure) {
        if (isAgain && IS_IN.some((refusal) => isRefusal(failure, refusal))) return null
        if (!isRefusal(failure)) unanswered.current = code
        throw failure
      }
    },
    onSuccess: haptics.success,
    onError: haptics.error,
    // Even after a failure they may be in. Nobody at a gate waits for it.
    onSettled: (reply) => void refresh(client, 'booking', reply?.booking_id),
  })

  // One in view is read many times before it is drawn that one was taken.
  const taken = useRef(false)
  const read = (code: string) => {
    if (taken.current) return
    taken.current = true
    checkIn.mutate(code)
  }

  const tryAgain = () => {
    const isNeeded = LOCATION_NEEDED.some((code) => isRefusal(checkIn.error, code))
    position.readAgain({ isNeeded })
    taken.current = false
    checkIn.reset()
  }

  return { checkIn, read, tryAgain }
}
