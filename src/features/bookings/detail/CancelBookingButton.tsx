import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at } from '@/core/api/client'
import type { Booking, CancellationPreview } from '@/core/api/records/booking'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { bookingQuery, cancellationQuery } from '@/entities/booking/queries'
import { CancelButton } from '@/entities/payment/CancelButton'
import { formatKes } from '@/rules'

import { cancelledText, gainsOfCancelling, termsText } from './refundText'

type CancelBookingButtonProps = {
  bookingId: string
  isRenter: boolean
  paid: boolean
  /** Platform and protection fees, which a renter who cancels doesn't get back. */
  feesCents: number
}

/** Cancels a booking, and says what isn't paid back. */
export function CancelBookingButton(props: CancelBookingButtonProps) {
  const { bookingId, isRenter, paid, feesCents } = props
  const client = useQueryClient()
  const action = useChange('booking', bookingId)
  const sendOnce = useSendOnce()

  const cancel = async (preview: CancellationPreview) => {
    const path = at`/bookings/${bookingId}/cancel`
    const cancelled = await sendOnce({
      what: path,
      send: () => api<Partial<Booking>>('POST', path, {}),
      // The button goes with the booking: without an answer, nothing else would tell of the refund.
      find: async () => {
        const now = await readAgain(client, bookingQuery(bookingId))
        return now.status.startsWith('cancelled') && now
      },
    })
    haptics.success()
    showToast(isRenter ? cancelledText(preview, cancelled?.refundedTo) : 'Booking cancelled.')
  }
  return (
    <View>
      <CancelButton
        title="Cancel booking"
        action={action}
        readTerms={() => readAgain(client, cancellationQuery(bookingId))}
        // It may be cancelled already, as after an answer that got lost: the page says so then.
        onRefused={() => void refresh(client, 'booking', bookingId)}
        gains={gainsOfCancelling}
        question={(preview) => ({
          title: 'Cancel this booking?',
          message: termsText(preview, isRenter),
          yes: 'Cancel booking',
          no: 'Keep booking',
        })}
        cancel={cancel}
      />
      {isRenter && paid ? (
        <Prose style={styles.caption}>
          {feesCents > 0
            ? `Fees (${formatKes(feesCents)}) are non-refundable if you cancel — even early.`
            : 'Platform and protection fees are non-refundable if you cancel — even early.'}
          {' Rental refund follows the cancellation policy.'}
        </Prose>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  caption: { ...type.caption, textAlign: 'center' },
})
