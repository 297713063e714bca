import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { haptics } from '@/core/device/haptics'

/** Changes a booking's condition record, and ends once the screen can show what became of it. */
export function useConditionCall(bookingId: string) {
  const { change, busy, error } = useChange('booking', bookingId)

  /** `step` is what follows in the record's address. */
  const call = (step: '' | '/send-otp' | '/sign', body: object, onSuccess?: () => void) =>
    void change(async () => {
      await api('POST', at`/bookings/${bookingId}/condition` + step, body)
      haptics.success()
    }, onSuccess)
  return { call, busy, error }
}
