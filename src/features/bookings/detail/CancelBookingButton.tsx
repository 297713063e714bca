import { useMutation, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { api } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { CancellationPreview } from '@/core/api/records/booking'
import { refresh } from '@/core/cache/refresh'
import { haptics } from '@/core/device/haptics'
import { formatKes } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { ask } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { type } from '@/core/ui/theme'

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
  const path = `/bookings/${encodeURIComponent(bookingId)}`

  const terms = useMutation({
    mutationFn: () => api<CancellationPreview>('GET', `${path}/cancellation`),
  })
  const cancel = useMutation({
    mutationFn: () => api('POST', `${path}/cancel`, {}),
    onSuccess: () => {
      haptics.success()
      return refresh(client, 'booking', bookingId)
    },
    // The booking may have been cancelled all the same, and only the answer got lost.
    onError: () => void refresh(client, 'booking', bookingId),
  })

  const confirm = async (preview: CancellationPreview) => {
    const answer = await ask({
      title: 'Cancel this booking?',
      message: termsText(preview, isRenter),
      buttons: [
        { key: 'keep', label: 'Keep booking', style: 'cancel' },
        { key: 'cancel', label: 'Cancel booking', style: 'destructive' },
      ],
    })
    if (answer === 'cancel') cancel.mutate()
  }
  const press = () => {
    cancel.reset()
    // Whoever has left the booking by then isn't asked about it.
    terms.mutate(undefined, { onSuccess: confirm })
  }

  const error = terms.error ?? cancel.error
  return (
    <View>
      <Button
        variant="text"
        title="Cancel booking"
        loading={terms.isPending || cancel.isPending}
        onPress={press}
      />
      {error ? <ErrorText>{errorMessage(error)}</ErrorText> : null}
      {isRenter && paid ? (
        <Text style={styles.caption}>
          {feesCents > 0
            ? `Fees (${formatKes(feesCents)}) are non-refundable if you cancel — even early.`
            : 'Platform and protection fees are non-refundable if you cancel — even early.'}
          {' Rental refund follows the cancellation policy.'}
        </Text>
      ) : null}
    </View>
  )
}

function termsText(preview: CancellationPreview, isRenter: boolean): string {
  const refund = formatKes(preview.renterRefundCents)
  if (!preview.paid) return 'Nothing has been paid — the slot is simply released.'
  if (!isRenter) {
    return `The renter gets a full refund of ${refund}. Owner cancellations lower your owner score, and 3 in 90 days triggers an account review.`
  }
  const deposit = preview.depositCents ? ' + your deposit' : ''
  return [
    `You get ${refund} back to your ZUVO wallet (${preview.refundPercent}% of the rental${deposit}).`,
    preview.feesKeptCents
      ? ` The ${formatKes(preview.feesKeptCents)} platform and protection fees are not refunded.`
      : '',
    preview.lateCancellation
      ? ' Cancelling within 24 hours also lowers your ZUVO Score by 10.'
      : '',
    `\n\n${preview.summary}`,
  ].join('')
}

const styles = StyleSheet.create({
  caption: { ...type.caption, textAlign: 'center' },
})
