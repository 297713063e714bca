import { useMutation, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { CancellationPreview } from '@/core/api/records/booking'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { formatKes, unbroken } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { cancellationQuery } from '@/entities/booking/queries'

import { cancelledText, termsText } from './refundText'

type CancelBookingButtonProps = {
  bookingId: string
  isRenter: boolean
  paid: boolean
  /** Platform and protection fees, which a renter who cancels doesn't get back. */
  feesCents: number
}

/** Says what cancelling would give back, and cancels once that has been read. */
export function CancelBookingButton(props: CancelBookingButtonProps) {
  const { bookingId, isRenter, paid, feesCents } = props
  const client = useQueryClient()

  const terms = useMutation({
    mutationFn: () => readAgain(client, cancellationQuery(bookingId)),
    // Refused where it is cancelled already, as after an answer that got lost: the page says so then.
    onError: () => void refresh(client, 'booking', bookingId),
  })
  const { change, busy, error, clearError } = useChange('booking', bookingId)
  const cancel = (preview: CancellationPreview) =>
    change(async () => {
      await api('POST', at`/bookings/${bookingId}/cancel`, {})
      haptics.success()
      showToast(cancelledText(preview, isRenter))
    })

  const confirm = async (preview: CancellationPreview) => {
    const sure = await isSure({
      title: 'Cancel this booking?',
      message: termsText(preview, isRenter),
      yes: 'Cancel booking',
      no: 'Keep booking',
    })
    if (sure) await cancel(preview)
  }
  const press = () => {
    clearError()
    // Whoever has left the booking by then isn't asked about it.
    terms.mutate(undefined, { onSuccess: (preview) => void confirm(preview) })
  }

  const problem = terms.error ? errorMessage(terms.error) : error
  return (
    <View>
      <ErrorText>{problem}</ErrorText>
      <Button
        variant="text"
        title="Cancel booking"
        loading={terms.isPending || busy}
        onPress={press}
      />
      {isRenter && paid ? (
        <Text style={styles.caption}>
          {feesCents > 0
            ? `Fees (${unbroken(formatKes(feesCents))}) are non-refundable if you cancel — even early.`
            : 'Platform and protection fees are non-refundable if you cancel — even early.'}
          {' Rental refund follows the cancellation policy.'}
        </Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  caption: { ...type.caption, textAlign: 'center' },
})
