import { useMutation, useQueryClient } from '@tanstack/react-query'
import { useRef } from 'react'

import { api } from '@/core/api/client'
import type { ListingCheckIn } from '@/core/api/records/booking'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'

import { useDoorPosition } from './useDoorPosition'

const isInAlready = (failure: unknown) =>
  isRefusal(failure, 'ALREADY_CHECKED_IN') || isRefusal(failure, 'ALREADY_CHECKED_IN_TODAY')

/** Sends the code at the door as it was read. The server finds the booking, and lets people in. */
export function useDoorCheckIn() {
  const client = useQueryClient()
  const position = useDoorPosition()
  /** The answer to this code got lost: it may have let them in. */
  const unanswered = useRef<string>(undefined)

  const checkIn = useMutation({
    mutationFn: async (code: string) => {
      const here = await position.get()
      try {
        return await api<ListingCheckIn>('POST', '/checkin/listing-qr', {
          qr_data: code,
          location: here && { lat: here.lat, lng: here.lng, accuracy_m: here.accuracyM },
        })
      } catch (failure) {
        if (unanswered.current === code && isInAlready(failure)) return null
        unanswered.current = isRefusal(failure) ? undefined : code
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
    position.readAgain({ isNeeded: isRefusal(checkIn.error, 'LOCATION_REQUIRED') })
    taken.current = false
    checkIn.reset()
  }

  return { checkIn, read, tryAgain }
}
