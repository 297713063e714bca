import { useQueryClient } from '@tanstack/react-query'

import { at, postOnce } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { bookingQuery } from '@/entities/booking/queries'
import { PayByMpesa } from '@/entities/payment/PayByMpesa'

/** Lets a renter pay for having been late. */
export function PayOvertime({ bookingId, owedCents }: { bookingId: string; owedCents: number }) {
  const client = useQueryClient()
  const path = at`/bookings/${bookingId}/overtime/pay`
  return (
    <PayByMpesa
      amountCents={owedCents}
      ask={(phone, wish) => postOnce(path, phone, wish)}
      isDue={async () => {
        const { overtimeOwed = 0 } = await readAgain(client, bookingQuery(bookingId))
        return overtimeOwed > 0
      }}
      onPaid={() => void refresh(client, 'booking', bookingId)}
      thanks="Overtime paid ✓"
      unpaidNote="You can’t make new bookings until this is paid."
    />
  )
}
