import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'

/** Changes a booking's condition record, and ends once the screen can show what became of it. */
export function useConditionCall(bookingId: string) {
  const client = useQueryClient()
  const { run, busy, error } = useAction()

  /** `step` is what follows in the record's address. */
  const call = (step: '' | '/send-otp' | '/sign', body: object, onSuccess?: () => void) =>
    void run(async () => {
      try {
        await api('POST', `/bookings/${encodeURIComponent(bookingId)}/condition${step}`, body)
        haptics.success()
      } finally {
        // Also after a failure: the other side may have signed, or only the answer got lost.
        await refresh(client, 'booking', bookingId)
      }
      onSuccess?.()
    })
  return { call, busy, error }
}
